#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Deck.h"

namespace Zav {

/// Changes the player's decks on the server and in `Player`.
struct DeckHelper {
    /// Saves a copy of the deck that `converter` has changed. Returns false after showing a refusal by the server. If a
    /// main card would be removed from the main deck, nothing is sent: the player is told and the task is cancelled.
    /// `isAuto` means that the game chose the cards.
    static Task<bool> SaveAsync(int deckId, std::function<void(Deck&)> converter, bool isAuto = false);

    /// Fills the deck for a unit with the best cards of its members, and makes it the main deck if it was saved.
    static Task<> SetInitialUnitDeck(int unitId);

    static constexpr int GetDeckIdByUnit(int unitId) { return std::min(unitId, SharedUnitDeckId); }

  private:
    static constexpr int SharedUnitDeckId = 7; ///< units with a lower id have their own deck
};

} // namespace Zav
