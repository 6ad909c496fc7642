/*
 * Lists the cards for one slot of the deck and writes the choice back. The list's filter and the
 * write share one deck object, which is reloaded before the slot is read.
 */
#include "client/live/modes/allstar/AllStarUnitDeckCardSelectBase.h"

#include "client/data/live/LiveStartAllStarDeckInfoBase.h"
#include "client/ui/cards/CardListCell.h"

namespace Zav {

Task<> AllStarUnitDeckCardSelectBase::InitializeAsync(std::shared_ptr<LiveStartAllStarDeckInfoBase> deck, int index,
                                                      std::string category) {
    _titleHeaderModule->UpdateData(category, DefinedGameTextType::MemberChangeSelect);
    _deck = std::move(deck);
    _index = size_t(index);
    co_await _deck->LoadDeckAsync(); // it may have been changed since the slot was tapped
    const CardPtr before = _deck->AllCards.at(_index);
    auto context = std::make_shared<CardListContext>();
    // Blocks cards that sit in another slot, but keeps the slot's present card selectable.
    context->IsSelectable = [deck = _deck, before](const CardPtr& card) {
        return card == before || std::ranges::find(deck->AllCards, card) == deck->AllCards.end();
    };
    co_await ShowCardsAsync(_deck->DeckId(), index, _deck->GetUsableCards(), std::move(context), before);
}

Task<bool> AllStarUnitDeckCardSelectBase::PutAsync(int cardId) {
    // An empty slot counts as id 0. Choosing what is already there therefore changes nothing in
    // the deck.
    if (cardId != (Before() ? Before()->Id : 0))
        co_await _deck->SetCardAsync([index = _index, cardId](std::vector<int>& ids) { ids.at(index) = cardId; });
    co_return true;
}

} // namespace Zav
