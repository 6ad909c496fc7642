/*
 * Runs the hand: a first touch picks a card up, a second touch on the same card plays it.
 * `_holdCard` links the methods, since a touch sets it and `DropAsync` or a play clears it.
 * `SetCardDataAsync` has to come first, because it stores the callbacks that the others call
 * without a check. Touches start their animations without waiting, while exchanges and
 * replenishing await them.
 */
#include "client/scenes/sugoroku/hand/SugorokuMapActionCardView.h"

COMPONENT(Zav::SugorokuMapActionCardView)

namespace Zav {

Task<> SugorokuMapActionCardView::SetCardDataAsync(int playerCharacterCardId, Cards models,
                                                   std::function<void(int)> onSelectedCard,
                                                   std::function<void(SugorokuActionCard)> onUseCard,
                                                   std::function<CancellationToken()> getSkipToken) {
    _onSelectedCard = std::move(onSelectedCard);
    _onUseCard = std::move(onUseCard);
    _getSkipToken = std::move(getSkipToken);
    // Places beyond the dealt cards are still initialized, then hidden: with three cards and five
    // places, the last two get `none`.
    SugorokuActionCard none;
    none.IsNormal = true;
    for (size_t i = 0; i < _mapActionCards.size(); ++i) {
        _mapActionCards[i]->InitializeData(
            playerCharacterCardId, i < models.size() ? models[i] : none,
            [this](const Place& card) { OnSelectedCard(card); }, [this](const Place& card) { OnHoldCard(card); });
        if (i >= models.size())
            _mapActionCards[i]->Hide();
    }
    return Done();
}

void SugorokuMapActionCardView::SetCardSelectable(bool isSelectable) {
    for (const auto& card : _mapActionCards)
        card->SetSelectable(isSelectable);
}

void SugorokuMapActionCardView::OnSelectedCard(const Place& card) {
    // A null card only drops the held one. A used card drops it too, but is not picked up.
    if (!card || card != _holdCard) {
        DropAsync().Forget();
        if (!card || card->IsUsed)
            return;
        _holdCard = card;
        card->PlayPickAnimationAsync(true, _getSkipToken()).Forget();
        return;
    }
    // Cleared before the callback, so that an exchange begun there does not put down the card just
    // played.
    _holdCard = nullptr;
    card->PlayUseAnimationAsync(_getSkipToken()).Forget();
    _onUseCard(card->CardData);
}

Task<> SugorokuMapActionCardView::DropAsync() {
    // Emptied before the animation starts, so a second call meanwhile finds nothing to drop.
    const Place card = std::exchange(_holdCard, nullptr);
    return card ? card->PlayPickAnimationAsync(false, _getSkipToken()) : Done();
}

Task<> SugorokuMapActionCardView::ReplenishCardAsync(SugorokuActionCard replenishCard) {
    for (const auto& card : _mapActionCards)
        if (card->IsUsed)
            co_await card->PlayReplenishAnimationAsync(replenishCard);
}

Task<> SugorokuMapActionCardView::ExchangeCardAsync(SugorokuActionCard exchangedCard, int targetCardId) {
    if (_holdCard && _holdCard->CardData.Id == targetCardId)
        co_await DropAsync();
    for (const auto& card : _mapActionCards)
        if (card->CardData.Id == targetCardId) {
            // Only the first place with the id changes; an id that is not in the hand changes
            // nothing.
            co_await card->PlayExchangeAnimationAsync(exchangedCard, _getSkipToken);
            co_return;
        }
}

Task<> SugorokuMapActionCardView::ExchangeAllCardAsync(Cards exchangedCards) {
    co_await DropAsync();
    std::vector<Task<>> exchanges;
    // The shorter list sets the limit, and places beyond it keep their cards. The animations are
    // started together and awaited as one.
    for (size_t i = 0; i < std::min(exchangedCards.size(), _mapActionCards.size()); ++i)
        exchanges.push_back(_mapActionCards[i]->PlayExchangeAnimationAsync(exchangedCards[i], _getSkipToken));
    co_await WhenAll(std::move(exchanges));
}

SugorokuActionCard SugorokuMapActionCardView::SetActionCardData(SugorokuActionCard actionCard) {
    _mapActionCards.back()->UpdateCardDataAsync(actionCard).Forget();
    _mapActionCards.back()->Hide();
    return actionCard;
}

// Hidden and used places count too, so the result has one entry for each place.
SugorokuMapActionCardView::Cards SugorokuMapActionCardView::CurrentHandCards() const {
    Cards cards;
    for (const auto& card : _mapActionCards)
        cards.push_back(card->CardData);
    return cards;
}

} // namespace Zav
