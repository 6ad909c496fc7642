#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

#include <set>

namespace Zav {

/// The songs that the player plays with their music videos.
struct MovieModeSaveData : Zarodor::SaveData::SaveData<MovieModeSaveData> {
    std::set<int> OnMusicIds;

    /// The shared record, loaded on first use. Save it after changing it.
    static MovieModeSaveData& Instance();
    static void DeleteCache();

    FIELDS(OnMusicIds)
};

} // namespace Zav
