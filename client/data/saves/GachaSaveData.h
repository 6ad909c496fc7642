#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/GachaMaster.h"

#include <set>

namespace Zav {

/// The gachas that the player has looked at.
struct GachaSaveData : Zarodor::SaveData::SaveData<GachaSaveData> {
    std::set<int> CheckedGachaIDs;
    std::set<int> CheckedLoginGachaIDs; ///< announced on home
    int FirstGachaId = 0;               ///< the gacha screen opens on this one next

    void UpdateFirstGachaId(int id) {
        FirstGachaId = id;
        Save();
    }

    /// Sets the end dates that replace those of the table for this player.
    static void UpdateEndDate(OrderedMap<int, DateTime> overrideEndDate);
    static DateTime GetEndDate(const GachaMaster& master);
    /// The gachas that are open now.
    static std::vector<GachaMaster::Row> GetValidGachaMasters();
    /// Those of them that take diamonds, or something that the player has.
    static std::vector<GachaMaster::Row> GetValidAndVisibleGachaMasters();

    bool HasNewGacha() const;
    /// The gachas whose new members home has yet to announce.
    std::vector<GachaMaster::Row> GetNeedLoginPerformanceGachaList() const;

    FIELDS(CheckedGachaIDs, CheckedLoginGachaIDs, FirstGachaId)
};

inline bool IsNew(const GachaMaster& gacha) { return !GachaSaveData::Load().CheckedGachaIDs.contains(gacha.Id); }

} // namespace Zav
