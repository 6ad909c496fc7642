/*
 * Connects a deck selector and a start button to the stored deck id. One shared record carries the
 * state: the selection handler changes and saves it, while the display and the card handler read
 * the current id from it.
 */
#include "client/live/prelive/deckselect/SavedDeck.h"

#include "client/app/screens/OpenScreen.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"

namespace Zav {

std::shared_ptr<const LiveDeckSelectSaveData> ChooseSavedDeck(Ptr<ChampionshipDeckSelector> selector,
                                                              Ptr<Button> startButton, std::string title) {
    std::vector<int> deckIds;
    for (const auto& [id, deck] : Player::Data()->UserDecks)
        deckIds.push_back(id);
    const auto saved = std::make_shared<LiveDeckSelectSaveData>(LiveDeckSelectSaveData::Load());
    // A replacement id is written to storage only once the player selects a deck. `at` throws if
    // the player has no decks at all.
    if (std::ranges::find(deckIds, saved->DeckId) == deckIds.end()) // it belongs to another account on this device
        saved->DeckId = deckIds.at(0);

    const auto show = [=] {
        startButton->SetInteractable(Player::Data()->UserDecks.at(saved->DeckId)->IsFilledMainCards());
        selector->ShowDeck(saved->DeckId);
    };
    selector->Initialize(std::move(deckIds));
    show();
    // The event gives a position, not an id: with decks 3 and 7, index 1 stores 7.
    selector->OnSelectChanged().Subscribe([=](int index) {
        saved->DeckId = selector->Data().at(size_t(index));
        saved->Save();
        show();
    });
    selector->OnTapCardIcon().Subscribe([=](const ChampionshipDeckView::Tap& tap) {
        Player::ResetSelectedCardPair();
        OpenScreenAsync<DeckCardSelectPresenter>(saved->DeckId, tap.second, title, BackgroundModule::Mode::Live)
            .Forget();
    });
    return saved;
}

} // namespace Zav
