#pragma once
#include "client/app/sound/CharacterVoicePlayer.h"
#include "shared/events/EventBingo.h"

namespace Zav {

/// What the balls of a draw change on a card. Squares and lines are indexes.
struct BingoDraw {
    BingoDraw(const std::vector<uint8_t>& numbers, const std::vector<uint8_t>& balls);

    std::vector<int> HitSquares;
    std::vector<int> NewLines;     ///< completed by this draw
    std::vector<int> Reaches;      ///< all lines that lack one number afterwards
    std::vector<int> ReachSquares; ///< the missing numbers, each once
    bool HasNewReach = false;

    /// How a character comments on it.
    CharacterVoiceType VoiceType = CharacterVoiceType::NoReach;
    int VoiceIndex = 0;

    /// Whether the reaches are celebrated.
    bool ShowsReaches() const { return !Reaches.empty() && (HasNewReach || !NewLines.empty()); }
};

} // namespace Zav
