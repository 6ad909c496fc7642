#pragma once
#include "client/ui/controls/HoldButton.h"
#include "engine/ui/Label.h"
#include "shared/events/Sugoroku.h"

namespace Zav {

/// A place in the hand, and its card.
class SugorokuActionCardForMap : public Component {
  public:
    SugorokuActionCard CardData;
    bool IsUsed = false; ///< the place waits for its next card

    void UpdateCardData(SugorokuActionCard cardData);
    void SetSelectable(bool isSelectable) { _button->SetInteractable(isSelectable); }
    void SetPicked(bool isPicked) { _selectedFrame->SetActive(isPicked); }
    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(own(_button), _selectedFrame, _moveCount)

  private:
    Ptr<HoldButton> _button;
    Ptr<GameObject> _selectedFrame;
    Ptr<Label> _moveCount;
};

/// The hand. A card that is picked twice is played.
class SugorokuMapActionCardView : public Component {
  public:
    using Cards = std::vector<SugorokuActionCard>;

    /// Deals the hand when the board opens. `onSelectedCard` gets the steps of the card that the player looks at, 0 for
    /// none. `getSkipToken` returns the token that completes the animations of the moment.
    Task<> SetCardDataAsync(int playerCharacterCardId, Cards models, std::function<void(int)> onSelectedCard,
                            std::function<void(SugorokuActionCard)> onUseCard,
                            std::function<CancellationToken()> getSkipToken);
    void SetCardSelectable(bool isSelectable);

    /// Deals a card to each place that is free.
    Task<> ReplenishCardAsync(SugorokuActionCard replenishCard);
    Task<> ExchangeCardAsync(SugorokuActionCard exchangedCard, int targetCardId);
    Task<> ExchangeAllCardAsync(Cards exchangedCards);
    /// Shows the rest of an interrupted move on the last place, and returns it.
    SugorokuActionCard SetActionCardData(SugorokuActionCard actionCard);
    Cards CurrentHandCards() const;

    FIELDS(_mapActionCards)

  private:
    void Select(SugorokuActionCardForMap& card);

    std::vector<Ptr<SugorokuActionCardForMap>> _mapActionCards;
    Ptr<SugorokuActionCardForMap> _holdCard; ///< the one that is picked
    std::function<void(int)> _onSelectedCard;
    std::function<void(SugorokuActionCard)> _onUseCard;
    std::function<CancellationToken()> _getSkipToken;
};

} // namespace Zav
