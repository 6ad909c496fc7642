#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The screens whose tips the player has seen.
struct TipsSaveData : Zarodor::SaveData::SaveData<TipsSaveData> {
    std::vector<std::string> SceneNames;

    FIELDS(SceneNames)
};

} // namespace Zav
