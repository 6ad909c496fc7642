#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Deck.h"

namespace Zav {

/// Changes the player's decks, on the server and in `Player`.
struct DeckHelper {
    /// Saves what `converter` makes of a copy of the deck. A refusal of the server is shown, and changes nothing. A
    /// change that takes a main card from the main deck is not sent: that is told, and the task ends as cancelled.
    /// `isAuto` says that the game chose the cards.
    static Task<> SaveAsync(int deckId, std::function<void(Deck&)> converter, bool isAuto = false);

    /// Fills the deck of a unit with the best cards of its members, and makes it the main deck.
    static Task<> SetInitialUnitDeck(int unitId);

    static constexpr int GetDeckIdByUnit(int unitId) { return std::min(unitId, SharedUnitDeckId); }

  private:
    static constexpr int SharedUnitDeckId = 7; ///< units before it have a deck of their own
};

} // namespace Zav
