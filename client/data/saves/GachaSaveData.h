#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/GachaMaster.h"

#include <set>

namespace Zav {

/// The gachas that the player has looked at.
struct GachaSaveData : Zarodor::SaveData::SaveData<GachaSaveData> {
    std::set<int> CheckedGachaIDs;
    int FirstGachaId = 0; ///< the gacha screen opens on this one next

    void UpdateFirstGachaId(int id) {
        FirstGachaId = id;
        Save();
    }

    FIELDS(CheckedGachaIDs, FirstGachaId)
};

inline bool IsNew(const GachaMaster& gacha) { return !GachaSaveData::Load().CheckedGachaIDs.contains(gacha.Id); }

} // namespace Zav
