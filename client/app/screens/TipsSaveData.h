#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Whose tips the player has seen.
struct TipsSaveData : Zarodor::SaveData::SaveData<TipsSaveData> {
    std::vector<std::string> SceneNames;

    FIELDS(SceneNames)
};

} // namespace Zav
