/*
 * Stores the decks that a player edits and the choice of the main one; automatic training is
 * answered with an empty status.
 */
#include "localserver/Services.h"
#include "shared/services/ICardService.h"

namespace LocalServer {

void Services::AddCards() {
    players.On(&ICardService::ModifyDeckContentAsync, [](Player& player, Deck deck, bool) {
        Deck& stored = player.GetDeck(deck.DeckId);
        // An id of 0 is an empty place in the deck and is not looked up.
        for (int id : deck.CardIds)
            if (id)
                player.GetCard(id);
        StringInputResponse name = player.Write(deck.Name, deck.Name, CommonValueType::CardDeckNameMaxLength);
        // Comes last, so that a failure above leaves the stored deck as it was, and so that it
        // includes the name as `Write` left it.
        stored = std::move(deck);
        return name;
    });
    players.On(&ICardService::SetMainDeckIdAsync,
               [](Player& player, int deckId) { player.data.MainDeckId = player.GetDeck(deckId).DeckId; });
    players.On(&ICardService::GetAutoTrainingStatusAsync, [](Player&) { return AutoTrainingStatus(); });
}

} // namespace LocalServer
