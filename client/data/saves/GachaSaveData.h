#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/GachaMaster.h"

#include <set>

namespace Zav {

/// The gachas that the player has looked at.
struct GachaSaveData : Zarodor::SaveData::SaveData<GachaSaveData> {
    std::set<int> CheckedGachaIDs;

    FIELDS(CheckedGachaIDs)
};

inline bool IsNew(const GachaMaster& gacha) { return !GachaSaveData::Load().CheckedGachaIDs.contains(gacha.Id); }

} // namespace Zav
