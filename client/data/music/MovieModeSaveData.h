#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

#include <set>

namespace Zav {

/// The songs that the player plays over their music videos.
struct MovieModeSaveData : Zarodor::SaveData::SaveData<MovieModeSaveData> {
    std::set<int> OnMusicIds;

    FIELDS(OnMusicIds)
};

} // namespace Zav
