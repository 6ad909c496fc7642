/*
 * Picks the label for the kind of a score achievement; None and values outside the enumeration
 * reach the default and give an empty text, not an error.
 */
#include "shared/outgame/Enums.h"

#include "shared/DefinedGameTextType.h"

namespace Shared {

std::string ToTargetScoreTypeText(UserScoreAchievementsType type) {
    switch (type) {
    case UserScoreAchievementsType::HighScoreAverage:
        return ToText(DefinedGameTextType::Average);
    case UserScoreAchievementsType::HighScoreTotal:
        return ToText(DefinedGameTextType::Total);
    case UserScoreAchievementsType::HighScoreSong:
        return ToText(DefinedGameTextType::Highest);
    default:
        return "";
    }
}

} // namespace Shared
