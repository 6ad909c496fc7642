#include "client/scenes/events/growth/map/EventGrowthMapActionCardView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/screens/TryAsync.h"

COMPONENT(Zav::EventGrowthMapActionCardView)

namespace Zav {

Task<> EventGrowthMapActionCardView::InitializeAsync(Cards models, double trainingBonus) {
    UpdateTrainingBonusText(trainingBonus);
    for (size_t i = 0; i < _actionCards.size(); ++i) {
        _actionCards[i]->gameObject().SetActive(i < models.size());
        _actionCards[i]->Initialize(_bottomBackgroundRectTrans);
    }
    return RenderCardViewAsync(models);
}

Task<> EventGrowthMapActionCardView::RenderCardViewAsync(const Cards& models) {
    std::vector<Task<>> pictures;
    for (size_t i = 0; i < std::min(models.size(), _actionCards.size()); ++i)
        pictures.push_back(_actionCards[i]->SetDataAsync(models[i]));
    return WhenAll(std::move(pictures));
}

// ---- taps

Stream<GrowthActionCard> EventGrowthMapActionCardView::OnClickCard() const {
    std::vector<Stream<GrowthActionCard>> taps;
    for (const Place& place : _actionCards)
        taps.push_back(place->OnClick());
    return Merge(std::move(taps));
}

void EventGrowthMapActionCardView::SetAllInteractable(bool isActive) {
    for (const Place& place : _actionCards)
        place->SetInteractable(isActive);
}

EventGrowthMapActionCardView::Place EventGrowthMapActionCardView::Find(const GrowthActionCard& model) const {
    const auto found =
        std::ranges::find_if(_actionCards, [&](const Place& place) { return place->CardId() == model.CardId; });
    return found == _actionCards.end() ? nullptr : *found;
}

// ---- animations

Task<> EventGrowthMapActionCardView::PickAsync(const GrowthActionCard& model, bool isSelect, CancellationToken token) {
    const Place place = Find(model);
    return place ? place->PlayPickAnimationAsync(isSelect, std::move(token)) : Done();
}

Task<> EventGrowthMapActionCardView::DecideAsync(const GrowthActionCard& model) {
    const Place place = Find(model);
    return place ? place->PlayTurnOverAnimationAsync() : Done();
}

Task<> EventGrowthMapActionCardView::AddNewCardAsync(GrowthActionCard oldCard, Cards newHands) {
    const Place place = Find(oldCard);
    co_await TryAsync(*this, [&] { return RenderCardViewAsync(newHands); }); // the card is dealt without its picture
    if (place)
        co_await place->PlayAddNewCardAnimationAsync();
}

Task<> EventGrowthMapActionCardView::PlayInTurnAsync(Task<> (EventGrowthActionCardForMap::*play)(CancellationToken)) {
    std::vector<Task<>> animations;
    for (const Place& place : _actionCards) {
        animations.push_back((*place.*play)({}));
        co_await Delay(0.075);
    }
    co_await WhenAll(std::move(animations));
}

Task<> EventGrowthMapActionCardView::UpdateAllCardsAsync(Cards models) {
    co_await PlayInTurnAsync(&EventGrowthActionCardForMap::PlayTurnOverAnimationAsync);
    co_await TryAsync(*this, [&] { return RenderCardViewAsync(models); });
    co_await PlayInTurnAsync(&EventGrowthActionCardForMap::PlayAddNewCardAnimationAsync);
}

void EventGrowthMapActionCardView::UpdateTrainingBonusText(double trainingBonus) {
    SetActiveFromParent(*_trainingBonusText, trainingBonus > 1);
    _trainingBonusText->SetText(Format("{0}", trainingBonus));
}

} // namespace Zav
