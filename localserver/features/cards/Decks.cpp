#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/ICardService.h"

namespace LocalServer {
namespace {

/// The number of slots in a deck at the highest player level.
int CountSlots() {
    int support = 0;
    for (auto& level : UserExpMaster::GetList())
        support = std::max(support, level->DeckSupportCardNum);
    return Deck::MainCardInDeckCount + support;
}

StringInputResponse ModifyDeck(Player& player, Deck deck, bool) {
    Deck& stored = player.GetDeck(deck.DeckId);
    Require(std::ssize(deck.CardIds) <= CountSlots());
    Require(deck.DjPositionIndex >= 0 && deck.DjPositionIndex < Deck::MainCardInDeckCount);
    for (int id : deck.CardIds)
        Require(id == 0 || (player.data.Cards().contains(id) && std::ranges::count(deck.CardIds, id) == 1));
    StringInputResponse name = player.Write(deck.Name, deck.Name, CommonValueType::CardDeckNameMaxLength);
    stored = std::move(deck);
    if (player.data.TutorialPhase == TutorialPhase::None) // the tutorial composes the first deck itself
        player.Emit(PlayerAction{MissionCondition::EditDeck});
    return name;
}

} // namespace

FEATURE(Decks) {
    feature.Answer(&ICardService::ModifyDeckContentAsync, ModifyDeck);
    feature.Answer(&ICardService::SetMainDeckIdAsync,
                   [](Player& player, int deckId) { player.data.MainDeckId = player.GetDeck(deckId).DeckId; });
}

} // namespace LocalServer
