#pragma once
#include "client/Namespace.h"
#include "shared/player/Card.h"

// How lists sort cards, and what the board game and growth events make of them.

namespace Zav {

/// By character, rarity, debut and id, all in the same direction.
void OrderByLatestCharacterId(std::vector<std::shared_ptr<const Shared::CardMaster>>& cards, SortDirection direction);

/// The skill that the board game or a growth event gave the card in place of its own.
std::optional<int> GetOverwriteSkillId(const Card& card);

/// Whether the board game cannot improve a card any more: its power, or the rate of its growth, is at the limit.
bool IsSugorokuReachLimitParameter(const Card& card);
bool IsSugorokuReachLimitTotalValue(const Card& card);
bool IsSugorokuReachLimitTotalValueUpRate(const Card& card);

} // namespace Zav
