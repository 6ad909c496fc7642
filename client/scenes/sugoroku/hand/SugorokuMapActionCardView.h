#pragma once
#include "client/scenes/sugoroku/hand/SugorokuActionCardForMap.h"

namespace Zav {

/// The hand. A card that is selected twice is played.
class SugorokuMapActionCardView : public Component {
  public:
    using Cards = std::vector<SugorokuActionCard>;

    /// Deals the hand when the board opens. `onSelectedCard` gets the steps of the card that the player touches.
    /// `getSkipToken` returns the token that completes the animations of the moment.
    Task<> SetCardDataAsync(int playerCharacterCardId, Cards models, std::function<void(int)> onSelectedCard,
                            std::function<void(SugorokuActionCard)> onUseCard,
                            std::function<CancellationToken()> getSkipToken);
    void SetCardSelectable(bool isSelectable);

    /// Deals a card to each place that is free.
    Task<> ReplenishCardAsync(SugorokuActionCard replenishCard);
    /// Exchanges the card with that id.
    Task<> ExchangeCardAsync(SugorokuActionCard exchangedCard, int targetCardId);
    /// Exchanges the hand, place by place.
    Task<> ExchangeAllCardAsync(Cards exchangedCards);
    /// Puts the rest of an interrupted move on the last place, and returns it.
    SugorokuActionCard SetActionCardData(SugorokuActionCard actionCard);
    Cards CurrentHandCards() const;

    FIELDS(_mapActionCards)

  private:
    using Place = Ptr<SugorokuActionCardForMap>;

    void OnHoldCard(const Place& card) { _onSelectedCard(card->CardData.MoveCount); }
    void OnSelectedCard(const Place& card);
    Task<> DropAsync();

    std::vector<Place> _mapActionCards;
    Place _holdCard; ///< the one that is picked
    std::function<void(int)> _onSelectedCard;
    std::function<void(SugorokuActionCard)> _onUseCard;
    std::function<CancellationToken()> _getSkipToken;
};

} // namespace Zav
