#pragma once
#include "client/scenes/events/growth/map/EventGrowthActionCardForMap.h"

namespace Zav {

/// The hand, with the button that exchanges it. It raises taps; the screen decides what they mean.
class EventGrowthMapActionCardView : public Component {
  public:
    using Cards = std::vector<GrowthActionCard>;

    /// Completes when all pictures are loaded.
    Task<> InitializeAsync(Cards models, double trainingBonus);

    /// The card whose place was tapped.
    Stream<GrowthActionCard> OnClickCard() const;
    const Event<>& OnResetAllCards() const { return _resetHandsButton->OnClick(); }
    void ActiveResetHandsButtonInteractable(bool isActive) { _resetHandsButton->SetInteractable(isActive); }
    void SetAllInteractable(bool isActive);

    // These do nothing for a card that is not in the hand.
    Task<> SelectAsync(const GrowthActionCard& model, CancellationToken token) { return PickAsync(model, true, token); }
    Task<> UnselectAsync(const GrowthActionCard& model, CancellationToken token) {
        return PickAsync(model, false, token);
    }
    Task<> DecideAsync(const GrowthActionCard& model);

    /// Deals a card to the place of `oldCard`.
    Task<> AddNewCardAsync(GrowthActionCard oldCard, Cards newHands);
    /// Exchanges the hand, card by card.
    Task<> UpdateAllCardsAsync(Cards models);

    /// Shows the factor while it raises the training.
    void UpdateTrainingBonusText(double trainingBonus);
    /// The levels of some cards have changed.
    Task<> PlayStatusChangeAnimationAsync(const std::vector<GrowthStatusChange>& changes, bool isBuff) {
        return PlayStatusChangesAsync(_actionCards, changes, isBuff);
    }

    FIELDS(_actionCards, _resetHandsButton, _trainingBonusText, _bottomBackgroundRectTrans)

  private:
    using Place = Ptr<EventGrowthActionCardForMap>;

    Place Find(const GrowthActionCard& model) const;
    Task<> PickAsync(const GrowthActionCard& model, bool isSelect, CancellationToken token);
    Task<> RenderCardViewAsync(const Cards& models);
    /// Starts an animation on one place after the other, and waits for all.
    Task<> PlayInTurnAsync(Task<> (EventGrowthActionCardForMap::*play)(CancellationToken));

    std::vector<Place> _actionCards;
    Ptr<Button> _resetHandsButton;
    Ptr<Label> _trainingBonusText; ///< is shown with its parent
    Ptr<RectTransform> _bottomBackgroundRectTrans;
};

} // namespace Zav
