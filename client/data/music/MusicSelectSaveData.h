#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The player's position in the song list.
struct MusicSelectSaveData : Zarodor::SaveData::SaveData<MusicSelectSaveData> {
    std::string SelectedFolderName;
    std::string SelectedMainTabName;
    std::string SelectedSubTabName;

    FIELDS(SelectedFolderName, SelectedMainTabName, SelectedSubTabName)
};

} // namespace Zav
