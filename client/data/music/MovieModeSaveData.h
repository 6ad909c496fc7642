#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

#include <set>

namespace Zav {

/// The songs that the player plays over their music videos.
struct MovieModeSaveData : Zarodor::SaveData::SaveData<MovieModeSaveData> {
    std::set<int> OnMusicIds;

    /// The record, loaded on first use. Whoever changes it saves it.
    static MovieModeSaveData& Instance();
    static void DeleteCache();

    FIELDS(OnMusicIds)
};

} // namespace Zav
