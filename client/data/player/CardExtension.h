#pragma once
#include "client/Namespace.h"
#include "shared/player/Card.h"

// Sorting of card lists, and the card's parameters in the board game and growth events.

namespace Zav {

/// By character, rarity, debut and id, all in the same direction.
void OrderByLatestCharacterId(std::vector<std::shared_ptr<const Shared::CardMaster>>& cards, SortDirection direction);

/// The skill that replaces the card's own one in the board game or a growth event.
std::optional<int> GetOverwriteSkillId(const Card& card);

/// Whether the board game cannot improve the card any further: its power, its growth rate, or both are at the limit.
bool IsSugorokuReachLimitParameter(const Card& card);
bool IsSugorokuReachLimitTotalValue(const Card& card);
bool IsSugorokuReachLimitTotalValueUpRate(const Card& card);

} // namespace Zav
