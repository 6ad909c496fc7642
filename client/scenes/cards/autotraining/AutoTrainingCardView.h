#pragma once
#include "client/live/results/exp/LiveResultExpGaugeView.h"
#include "client/ui/cards/CardIcon.h"

namespace Zav {

struct AutoTrainingCardViewModel {
    std::shared_ptr<Shared::Card> Card;
    std::optional<Zav::ExpDiffModel> ExpDiffModel, AffectionDiffModel;
};

/// Creates the view model of a card. Empty for a card that the player does not have.
struct AutoTrainingCardViewModelExtension {
    /// The current state of the player's card.
    static std::optional<AutoTrainingCardViewModel> GetLocalAutoTrainingCardModel(int cardId);
    /// The player's card with the growth to a newer state.
    static std::optional<AutoTrainingCardViewModel> GetAutoTrainingCardModel(std::shared_ptr<Card> trainingCard);
};

/// A card with the gauges of its level and its bond.
class AutoTrainingCardView : public Component {
  public:
    void SetData(const std::optional<AutoTrainingCardViewModel>& model);
    void SetDataEmpty();
    /// Completes when both gauges have reached the new state.
    Task<> ShowAutoTrainingResultGaugeAnimation(std::shared_ptr<Card> iconCard, ExpDiffModel expDiffModel,
                                                ExpDiffModel affectionDiffModel, float duration);

    FIELDS(_cardIcon, _expGaugeView, _affectionGaugeView)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<LiveResultExpGaugeView> _expGaugeView, _affectionGaugeView;
};

/// The main cards of a deck.
class AutoTrainingDeckView : public Component {
  public:
    /// A view without a model is empty.
    void SetData(const std::vector<std::optional<AutoTrainingCardViewModel>>& models);

    FIELDS(many(4, _cardViews))

  private:
    std::vector<Ptr<AutoTrainingCardView>> _cardViews;
};

} // namespace Zav
