/*
 * Reads the saved user settings and the built-in configuration again on each call and stores both
 * in the shared play parameters, so other users of that instance see them too.
 */
#include "client/ui/characters/TextSpeed.h"

#include "client/ui/characters/ADVUserConfigSaveData.h"
#include "engine/scene/AssetStore.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zav {

float SecondsPerLetter() {
    auto& params = Zarodor::ADV::ADVPlayParams::Instance();
    params.UserConfig = std::make_shared<Zarodor::ADV::ADVUserConfig>(ADVUserConfigSaveData::Load().UserConfig);
    params.Config = AssetStore::BuiltIn()->Load<Zarodor::ADV::ADVConfig>("settings/ADVConfig");
    return params.TextSpeed() * params.ViewSpeed();
}

} // namespace Zav
