#include "client/scenes/sugoroku/hand/SugorokuMapActionCardView.h"

COMPONENT(Zav::SugorokuActionCardForMap)
COMPONENT(Zav::SugorokuMapActionCardView)

namespace Zav {

void SugorokuActionCardForMap::UpdateCardData(SugorokuActionCard cardData) {
    CardData = cardData;
    IsUsed = false;
    gameObject().SetActive(true);
    SetPicked(false);
    _moveCount->SetText(std::to_string(cardData.MoveCount));
}

Task<> SugorokuMapActionCardView::SetCardDataAsync(int, Cards models, std::function<void(int)> onSelectedCard,
                                                   std::function<void(SugorokuActionCard)> onUseCard,
                                                   std::function<CancellationToken()> getSkipToken) {
    _onSelectedCard = std::move(onSelectedCard);
    _onUseCard = std::move(onUseCard);
    _getSkipToken = std::move(getSkipToken);
    for (size_t i = 0; i < _mapActionCards.size(); ++i) {
        SugorokuActionCardForMap& card = *_mapActionCards[i];
        if (i < models.size())
            card.UpdateCardData(models[i]);
        card.IsUsed = i >= models.size();
        card.gameObject().SetActive(!card.IsUsed);
        card.OnClick().Subscribe([this, &card] { Select(card); });
    }
    return Done();
}

void SugorokuMapActionCardView::SetCardSelectable(bool isSelectable) {
    for (const auto& card : _mapActionCards)
        card->SetSelectable(isSelectable);
}

void SugorokuMapActionCardView::Select(SugorokuActionCardForMap& card) {
    const bool isPlayed = _holdCard.Get() == &card;
    if (_holdCard)
        _holdCard->SetPicked(false);
    _holdCard = isPlayed ? nullptr : Ptr<SugorokuActionCardForMap>(card);
    card.SetPicked(!isPlayed);
    _onSelectedCard(card.CardData.MoveCount);
    if (!isPlayed)
        return;
    card.IsUsed = true;
    card.gameObject().SetActive(false);
    _onUseCard(card.CardData);
}

Task<> SugorokuMapActionCardView::ReplenishCardAsync(SugorokuActionCard replenishCard) {
    for (const auto& card : _mapActionCards)
        if (card->IsUsed)
            card->UpdateCardData(replenishCard);
    return Done();
}

Task<> SugorokuMapActionCardView::ExchangeCardAsync(SugorokuActionCard, int) {
    NotBuilt("the exchange of a card of the board game");
}
Task<> SugorokuMapActionCardView::ExchangeAllCardAsync(Cards) {
    NotBuilt("the exchange of the hand of the board game");
}

SugorokuActionCard SugorokuMapActionCardView::SetActionCardData(SugorokuActionCard actionCard) {
    _mapActionCards.back()->UpdateCardData(actionCard);
    _mapActionCards.back()->IsUsed = true;
    return actionCard;
}

SugorokuMapActionCardView::Cards SugorokuMapActionCardView::CurrentHandCards() const {
    Cards cards;
    for (const auto& card : _mapActionCards)
        cards.push_back(card->CardData);
    return cards;
}

} // namespace Zav
