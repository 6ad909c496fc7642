/*
 * Offers the owned cards for one slot of a deck and writes the chosen card into it.
 * `InitializeAsync` stores the deck and the slot, works out which cards can be selected and hands
 * the list to the base class. `GetScoreBonus` and `PutAsync` rely on the fields it sets, so it has
 * to run first.
 */
#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardListCell.h"
#include "client/ui/decks/DeckHelper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventRaveMasters.h"

COMPONENT(Zav::DeckCardSelectPresenter)

namespace Zav {
namespace {

std::shared_ptr<Card> FindCard(int id) { return Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id); }
int CharacterOf(const Card& card) { return card.Master()->Character()->CharacterId(); }

} // namespace

Task<> DeckCardSelectPresenter::InitializeAsync(int deckId, int index, std::string title, BackgroundModule::Mode mode) {
    _deckId = deckId;
    _index = size_t(index);
    _backgroundMode = mode;
    _titleHeaderModule->UpdateData(title, DefinedGameTextType::MemberChangeSelect);
    _event = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
    if (_event)
        _scoreBonuses = _event->GetSpecialScoreBonusMasters();

    // The list must reach the slot, or `at` below would throw. For slot 5 it is expanded to at
    // least 6 entries, even if the player's limit is lower.
    const std::vector<int> ids =
        Player::Data()->UserDecks.at(deckId)->GetExpandedCardIds(std::max(Player::GetMaxDeckCardNum(), index + 1));
    const CardPtr before = FindCard(ids.at(_index));
    std::set<int> takenCharacterIds;
    // The card now in the slot doesn't block its character, so it can be replaced by another card
    // of the same character. Empty slots have no card and are skipped.
    for (int id : ids)
        if (const auto card = FindCard(id); card && card != before)
            takenCharacterIds.insert(CharacterOf(*card));
    auto context = std::make_shared<CardListContext>();
    context->IsSelectable = [takenCharacterIds = std::move(takenCharacterIds)](const CardPtr& card) {
        return !takenCharacterIds.contains(CharacterOf(*card));
    };
    if (index < Deck::MainCardInDeckCount) // the event bonus only applies to main cards
        context->EventSpecificBonusMaster = EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
    co_await ShowCardsAsync(deckId, index, GetOwnedCards(), std::move(context), before);
}

DeckCardSelectBase::ScoreBonus DeckCardSelectPresenter::GetScoreBonus(const Card* card) const {
    return {_event ? _event->Type : EventType::None, GetScoreBonusText(card ? card->Id : 0)};
}

std::string DeckCardSelectPresenter::GetScoreBonusText(int cardId) const {
    // Without an event the list is empty, so the text is empty too.
    const auto bonus = std::ranges::find(_scoreBonuses, cardId, &EventRaveRecordingBonusCardMaster::CardId);
    return bonus == _scoreBonuses.end() ? "" : (*bonus)->GetScoreBonusText();
}

Task<bool> DeckCardSelectPresenter::PutAsync(int cardId) {
    return DeckHelper::SaveAsync(_deckId, [index = _index, cardId](Deck& deck) {
        // The id 0 empties the slot, which needs no longer list. Any other card does: putting one
        // into slot 5 of a list of 3 grows it to 6, with zeros at 3 and 4.
        if (cardId != 0)
            deck.CardIds.resize(std::max(deck.CardIds.size(), index + 1));
        if (index < deck.CardIds.size())
            deck.CardIds[index] = cardId;
    });
}

} // namespace Zav
