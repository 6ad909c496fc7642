#pragma once
#include "framework/Namespace.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Zarodor::ADV {

/// A message in the backlog.
struct BacklogData {
    virtual ~BacklogData() = default;

    std::string Message; ///< with its tags
    int CharacterId = -1;
    std::function<void()> VoiceAction; ///< plays the message's voices again
    std::string SpeakerName;

    bool HasIcon() const { return CharacterId != -1; }
    bool HasVoice() const { return VoiceAction != nullptr; }
};

/// An option that was offered.
struct SelectionData {
    std::string SelectMessage; ///< as shown on its button
    bool IsFocused = true;     ///< false once another option was picked
};

/// A branch point in the backlog.
struct BacklogSelectionData : BacklogData {
    std::vector<std::shared_ptr<SelectionData>> SelectionDatas;
    bool IsAlternativeEnd = false;
};

} // namespace Zarodor::ADV
