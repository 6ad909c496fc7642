#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/GachaMaster.h"

#include <set>

namespace Zav {

/// Which gachas the player has seen. Those that have ended are forgotten on loading, also if they have begun again
/// meanwhile. Load it afresh for each change, because other screens write it too.
class GachaSaveData : public Zarodor::SaveData::SaveData<GachaSaveData> {
  public:
    std::set<int> CheckedGachaIDs;
    std::set<int> CheckedLoginGachaIDs; ///< announced on the home screen
    std::set<int> CheckedGachaTypes;    ///< whose explanation has been shown
    int LastCheckGachaId = 0;           ///< the gacha that the screen shows first

    void UpdateFirstGachaId(int newGachaId) {
        LastCheckGachaId = newGachaId;
        Save();
    }
    void CheckGachaType(GachaType newGachaType) {
        CheckedGachaTypes.insert(int(newGachaType));
        Save();
    }

    bool HasNewGacha() const;
    /// The gachas whose new members home has not announced yet.
    std::vector<GachaMaster::Row> GetNeedLoginPerformanceGachaList() const;

    /// Sets this player's individual end dates, which replace those of the table.
    static void UpdateEndDate(OrderedMap<int, DateTime> overrideEndDate);
    static DateTime GetEndDate(const GachaMaster& master);
    static std::string GetEndDateString(const GachaMaster& master);
    /// The gachas that are open now.
    static std::vector<GachaMaster::Row> GetValidGachaMasters();
    /// The open gachas that cost diamonds or an item that the player owns.
    static std::vector<GachaMaster::Row> GetValidAndVisibleGachaMasters();

    void OnBeforeSerialize() const;
    void OnAfterDeserialize();

    FIELDS(_checkedGachaIDs, _checkedLoginGachaIDs, _checkedGachaTypes, LastCheckGachaId, _savedAt)

  private:
    mutable std::vector<int> _checkedGachaIDs, _checkedLoginGachaIDs, _checkedGachaTypes;
    mutable DateTime _savedAt = DateTime::Max(); ///< missing in older records
};

inline bool IsNew(const GachaMaster& gacha) { return !GachaSaveData::Load().CheckedGachaIDs.contains(gacha.Id); }

} // namespace Zav
