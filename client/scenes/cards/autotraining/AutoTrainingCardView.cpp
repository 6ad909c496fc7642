/*
 * Turns a card's training state into gauge data and draws it, for a single card or a whole deck.
 * The model functions compare a given card with the player's own card of the same id, and the
 * views draw the state before the growth or animate towards the new one. A missing card becomes an
 * empty model, which in turn becomes an empty view.
 */
#include "client/scenes/cards/autotraining/AutoTrainingCardView.h"

#include "client/data/player/AutoTraining.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::AutoTrainingCardView)
COMPONENT(Zav::AutoTrainingDeckView)

namespace Zav {
namespace {

using Model = std::optional<AutoTrainingCardViewModel>;

const CardIcon::Settings IconSettings{.ShowDetailOnHold = false};

// Draws the progress from before the growth, which leaves the increase for the animation to show.
void Show(const std::optional<ExpDiffModel>& diff, LiveResultExpGaugeView& gauge) {
    if (diff)
        gauge.SetData(*diff, diff->Before.Progress, false);
    else
        gauge.SetDataEmpty();
}

} // namespace

// The owned card is compared with itself here, so the model describes its current state without
// growth. An unknown id ends as an empty model.
Model AutoTrainingCardViewModelExtension::GetLocalAutoTrainingCardModel(int cardId) {
    return GetAutoTrainingCardModel(Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), cardId));
}

Model AutoTrainingCardViewModelExtension::GetAutoTrainingCardModel(std::shared_ptr<Card> trainingCard) {
    // The null check comes before the id is read, because the local lookup may pass null.
    const auto owned =
        trainingCard ? Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), trainingCard->Id) : nullptr;
    if (!owned)
        return {};
    // Computed before the card is moved into the model, since the move leaves the pointer null.
    auto [exp, affection] = GetCardGrowth(*owned, *trainingCard);
    return AutoTrainingCardViewModel{std::move(trainingCard), std::move(exp), std::move(affection)};
}

void AutoTrainingCardView::SetData(const Model& model) {
    if (!model)
        return SetDataEmpty();
    _cardIcon->SetDataAsync(model->Card, IconSettings).Forget();
    Show(model->ExpDiffModel, *_expGaugeView);
    Show(model->AffectionDiffModel, *_affectionGaugeView);
}

void AutoTrainingCardView::SetDataEmpty() {
    _cardIcon->SetDataAsync(nullptr).Forget();
    _expGaugeView->SetDataEmpty();
    _affectionGaugeView->SetDataEmpty();
}

Task<> AutoTrainingCardView::ShowAutoTrainingResultGaugeAnimation(std::shared_ptr<Card> iconCard,
                                                                  ExpDiffModel expDiffModel,
                                                                  ExpDiffModel affectionDiffModel, float duration) {
    // Only the gauges are awaited, so a slow icon does not delay completion.
    _cardIcon->SetDataAsync(std::move(iconCard), IconSettings).Forget();
    return WhenAll(_expGaugeView->PlayGaugeAnimationAsync(std::move(expDiffModel), duration),
                   _affectionGaugeView->PlayGaugeAnimationAsync(std::move(affectionDiffModel), duration));
}

void AutoTrainingDeckView::SetData(const std::vector<Model>& models) {
    // Goes by the views, not the models: with 4 views and 3 models the last view is emptied, and
    // surplus models are ignored.
    for (size_t i = 0; i < _cardViews.size(); ++i)
        _cardViews[i]->SetData(i < models.size() ? models[i] : std::nullopt);
}

} // namespace Zav
