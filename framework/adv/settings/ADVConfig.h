#pragma once
#include "engine/core/Fields.h"
#include "engine/core/Type.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor::ADV {

/// The tuning of the story engine; the story template names the asset. Times are seconds.
struct ADVConfig : Asset {
    std::string StartSceneName = "Main";
    std::string InitializeSceneName = "Initialize";
    std::string MultipleSpeakerSeparator = "・";
    // Text speeds are seconds per character.
    float MaxTextSpeed = 1;
    float MinTextSpeed = 0;
    float DefaultTextSpeed = 0.2f;
    // Auto mode waits for the base time plus the time per character, then for the interval.
    float AutoInterval = 1;
    float AutoMinWaitPerChar = 0.05f;
    float AutoMinWaitBase = 1;
    float DefaultBgmFadeTime = 1;
    float DefaultSeFadeTime = 0;
    // Longer messages are shown whole, with a warning in the log.
    int MaxTextRow = 2;
    int MaxTextLength = 22;

    FIELDS(StartSceneName, InitializeSceneName, MultipleSpeakerSeparator, MaxTextSpeed, MinTextSpeed, DefaultTextSpeed,
           AutoInterval, AutoMinWaitPerChar, AutoMinWaitBase, DefaultBgmFadeTime, DefaultSeFadeTime, MaxTextRow,
           MaxTextLength)
};

} // namespace Zarodor::ADV
