#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Whether home shows the player's card as an illustration or as an animated character.
ENUM(HomeBackgroundMode, Card, Live2D)

struct HomeBackgroundSaveData : Zarodor::SaveData::SaveData<HomeBackgroundSaveData> {
    HomeBackgroundMode Mode = HomeBackgroundMode::Live2D;

    FIELDS(Mode)
};

} // namespace Zav
