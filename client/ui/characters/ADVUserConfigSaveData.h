#pragma once
#include "client/Namespace.h"
#include "framework/adv/settings/ADVUserConfig.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The player's story settings. The text speed is also used for the lines of characters on other screens.
struct ADVUserConfigSaveData : Zarodor::SaveData::SaveData<ADVUserConfigSaveData> {
    Zarodor::ADV::ADVUserConfig UserConfig{.TextSpeed = 1.f / 12};

    FIELDS(UserConfig)
};

} // namespace Zav
