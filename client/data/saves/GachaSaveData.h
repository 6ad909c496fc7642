#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/GachaMaster.h"

#include <set>

namespace Zav {

/// What the player has seen of the gachas. Gachas that are over are forgotten on loading. Load it afresh for each
/// change, because others write it too.
class GachaSaveData : public Zarodor::SaveData::SaveData<GachaSaveData> {
  public:
    std::set<int> CheckedGachaIDs;
    std::set<int> CheckedLoginGachaIDs; ///< announced on home
    std::set<int> CheckedGachaTypes;    ///< explained once
    int LastCheckGachaId = 0;           ///< the gacha screen can open on it

    void UpdateFirstGachaId(int newGachaId) {
        LastCheckGachaId = newGachaId;
        Save();
    }
    void CheckGachaType(GachaType newGachaType) {
        CheckedGachaTypes.insert(int(newGachaType));
        Save();
    }

    bool HasNewGacha() const;
    /// The gachas whose new members home has yet to announce.
    std::vector<GachaMaster::Row> GetNeedLoginPerformanceGachaList() const;

    /// Sets the end dates that replace those of the table for this player.
    static void UpdateEndDate(OrderedMap<int, DateTime> overrideEndDate);
    static DateTime GetEndDate(const GachaMaster& master);
    static std::string GetEndDateString(const GachaMaster& master);
    /// The gachas that are open now.
    static std::vector<GachaMaster::Row> GetValidGachaMasters();
    /// Those of them that take diamonds, or something that the player has.
    static std::vector<GachaMaster::Row> GetValidAndVisibleGachaMasters();

    void OnBeforeSerialize() const;
    void OnAfterDeserialize();

    FIELDS(_checkedGachaIDs, _checkedLoginGachaIDs, _checkedGachaTypes, LastCheckGachaId)

  private:
    mutable std::vector<int> _checkedGachaIDs, _checkedLoginGachaIDs, _checkedGachaTypes;
};

inline bool IsNew(const GachaMaster& gacha) { return !GachaSaveData::Load().CheckedGachaIDs.contains(gacha.Id); }

} // namespace Zav
