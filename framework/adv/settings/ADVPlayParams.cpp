/*
 * Works out the reading speed and copies settings between instances. TextSpeed limits the player's
 * choice by the story's config, and CreateTemp uses CopyFrom to fill the instance that a running
 * story changes.
 */
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

float ADVPlayParams::TextSpeed() const {
    if (!UserConfig)
        return Config ? Config->DefaultTextSpeed : 0;
    const ADVConfig& config = ConfigOrDefault();
    // The minimum is applied last, so it wins if the limits cross. With the default limits of 0
    // and 1, a choice of 1.5 becomes 1.
    return std::max(config.MinTextSpeed, std::min(UserConfig->TextSpeed, config.MaxTextSpeed));
}

const ADVConfig& ADVPlayParams::ConfigOrDefault() const {
    static const ADVConfig defaults;
    return Config ? *Config : defaults;
}

// A new field must be added here, or a running story starts with its default value. The shared
// pointers make both instances use the same configs and music player.
void ADVPlayParams::CopyFrom(const ADVPlayParams& copyBase) {
    ConvertLimitedRule = copyBase.ConvertLimitedRule;
    MasterViewSpeed = copyBase.MasterViewSpeed;
    IsSkipMode = copyBase.IsSkipMode;
    IsSelectCondMode = copyBase.IsSelectCondMode;
    ExistSelection = copyBase.ExistSelection;
    CanContinuousPlay = copyBase.CanContinuousPlay;
    Config = copyBase.Config;
    UserConfig = copyBase.UserConfig;
    BgmPlayer = copyBase.BgmPlayer;
    VoiceVolume.SetValue(copyBase.VoiceVolume.Value());
    PlayWithoutVoice = copyBase.PlayWithoutVoice;
    SeVolume.SetValue(copyBase.SeVolume.Value());
    BgmVolume.SetValue(copyBase.BgmVolume.Value());
    IsSkipToSelection = copyBase.IsSkipToSelection;
    IsAlternativeSelect = copyBase.IsAlternativeSelect;
    IsAlternativeEndSelected = copyBase.IsAlternativeEndSelected;
}

} // namespace Zarodor::ADV
