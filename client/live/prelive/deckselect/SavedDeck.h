#pragma once
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/ui/decks/ChampionshipDeckSelector.h"

namespace Zav {

/// Lets the player choose a deck and its cards where power does not matter. Begins with the deck used last and stores
/// each choice. `startButton` needs a complete deck; `title` is the category in the header of the card selection.
/// Returns the record, whose `DeckId` is always the chosen one.
std::shared_ptr<const LiveDeckSelectSaveData> ChooseSavedDeck(Ptr<ChampionshipDeckSelector> selector,
                                                              Ptr<Button> startButton, std::string title);

} // namespace Zav
