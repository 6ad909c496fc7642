#pragma once
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

/// A slot that the player fills with a card. Each of the screens for that has decks of its own.
struct DeckSlot {
    const ComponentClass* Screen = nullptr;
    int DeckId = 0;
    int Index = 0;

    bool operator==(const DeckSlot&) const = default;
};

/// The slot to which `Player::TempSelectedCardPair` belongs.
inline PerLogin<DeckSlot> ChosenSlot;

/// Remembers the card that the player has chosen to replace another one, until they come back from its details. Both
/// may be null. Call `Player::ResetSelectedCardPair` when the player taps the place that is to be filled.
inline void KeepChosenCard(DeckSlot slot, const std::shared_ptr<Card>& replaced, const std::shared_ptr<Card>& chosen) {
    ChosenSlot = slot;
    Player::TempSelectedCardPair = {replaced ? replaced->Id : 0, chosen ? chosen->Id : 0};
}
/// Null if none was chosen for this slot while it had that card.
inline std::shared_ptr<Card> GetChosenCard(DeckSlot slot, const std::shared_ptr<Card>& replaced) {
    const auto [replacedId, chosenId] = *Player::TempSelectedCardPair;
    return *ChosenSlot == slot && replacedId == (replaced ? replaced->Id : 0)
               ? Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), chosenId)
               : nullptr;
}

} // namespace Zav
