#pragma once
#include "shared/events/EventDataBase.h"
#include "shared/player/Stamina.h"

namespace Shared {

struct EventGrowthData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Growth;

    std::vector<int> MemberIds;     ///< 0 in an empty slot
    std::vector<int> ActionCardIds; ///< 0 in an empty slot
    std::vector<int> UnlockedCardIds;
    OrderedMap<int, CardOverwriteParameter> FixedCardOverwriteParameters; ///< by card
    /// Keyed by card: what the player has to choose between.
    OrderedMap<int, CardOverwriteParametersDiff> UnfixedCardOverwriteParameters;
    std::vector<int> ClearedAchievementIds;
    bool IsStarted = false;
    int AllSequenceTotalScore = 0;

    // The protocol does not prescribe the field order.
    MORE_FIELDS(EventDataBase, MemberIds, ActionCardIds, UnlockedCardIds, FixedCardOverwriteParameters,
                UnfixedCardOverwriteParameters, ClearedAchievementIds, IsStarted, AllSequenceTotalScore)
};

struct GrowthStartInfo {
    OrderedMap<StaminaCategory, Stamina> Staminas;
    OrderedMap<int, int> AffectedStocks;

    FIELDS(Staminas, AffectedStocks)
};

} // namespace Shared
