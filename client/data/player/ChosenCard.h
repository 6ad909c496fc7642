#pragma once
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

/// Remembers the card that the player has chosen to replace another one, until they come back from its details. Both
/// may be null. Call `Player::ResetSelectedCardPair` when the player taps the place that is to be filled.
inline void KeepChosenCard(const std::shared_ptr<Card>& replaced, const std::shared_ptr<Card>& chosen) {
    Player::TempSelectedCardPair = {replaced ? replaced->Id : 0, chosen ? chosen->Id : 0};
}
/// Null if none was chosen for the place of that card.
inline std::shared_ptr<Card> GetChosenCard(const std::shared_ptr<Card>& replaced) {
    const auto [replacedId, chosenId] = *Player::TempSelectedCardPair;
    return replacedId == (replaced ? replaced->Id : 0)
               ? Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), chosenId)
               : nullptr;
}

} // namespace Zav
