/*
 * Stores the decks that a player edits and the choice of the main deck. ModifyDeck checks the
 * size, the DJ position and each slot of the incoming deck before it replaces the stored one as a
 * whole.
 */
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/ICardService.h"

namespace LocalServer {
namespace {

constexpr size_t MostSlots = 32; ///< far more than any level opens

/// How many slots the player's level has opened.
size_t CountSlots(const Player& player) {
    // A level without a master row opens no support slots, only those of the main cards.
    const auto level = UserExpMaster::GetOrDefault(player.data.Profile->Level.Value);
    return size_t(Deck::MainCardInDeckCount + (level ? level->DeckSupportCardNum : 0));
}

StringInputResponse ModifyDeck(Player& player, Deck deck, bool) {
    Deck& stored = player.GetDeck(deck.DeckId);
    Require(deck.CardIds.size() <= MostSlots);
    Require(deck.DjPositionIndex >= 0 && deck.DjPositionIndex < Deck::MainCardInDeckCount);
    // An id of 0 is an empty slot, which may repeat and may lie beyond the opened ones. A real
    // card must be owned, used once and in an open slot.
    for (size_t slot = 0; slot < deck.CardIds.size(); ++slot)
        if (const int id = deck.CardIds[slot]; id != 0)
            Require(slot < CountSlots(player) && player.data.Cards().contains(id) &&
                    std::ranges::count(deck.CardIds, id) == 1);
    // Has to come before the move below, which leaves deck.Name unspecified.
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
