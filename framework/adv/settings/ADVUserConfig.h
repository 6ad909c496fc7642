#pragma once
#include "engine/core/Fields.h"
#include "framework/Namespace.h"

namespace Zarodor::ADV {

/// The player's story settings. The host stores them.
struct ADVUserConfig {
    float VoiceVolume = 1;
    float BgmVolume = 1;
    float SeVolume = 1;
    bool VoiceMute = false;
    bool BgmMute = false;
    bool SeMute = false;
    bool Auto = false;
    float TextSpeed = 0; ///< seconds per character

    FIELDS(VoiceVolume, BgmVolume, SeVolume, VoiceMute, BgmMute, SeMute, Auto, TextSpeed)
};

} // namespace Zarodor::ADV
