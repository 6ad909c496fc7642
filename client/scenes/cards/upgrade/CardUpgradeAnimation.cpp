/*
 * Fills in the level animation for a trained card: the model receives both levels, and the labels
 * receive the parameter values.
 */
#include "client/scenes/cards/upgrade/CardUpgradeAnimation.h"

#include "client/ui/cards/CardParameterView.h"

COMPONENT(Zav::CardUpgradeAnimation)

namespace Zav {
namespace {

void Write(const std::vector<Ptr<Label>>& texts, const Card& card) {
    const auto parameters = GetShownParameters(card);
    for (size_t i = 0; i < std::min(texts.size(), parameters.size()); ++i)
        texts[i]->SetText(std::to_string(parameters[i]));
}

} // namespace

void CardUpgradeAnimation::Initialize(const Card& cardBefore, const Card& cardAfter) {
    // The lambda keeps its own copy of the card, because the model is still used after this call
    // returns.
    _diffModel.emplace(cardBefore.Level, cardAfter.Level,
                       [card = cardAfter](int level) { return card.LevelToExp(level); });
    Write(_beforeParameters, cardBefore);
    if (_diffModel->IsLevelUp())
        Write(_afterParameters, cardAfter);
}

} // namespace Zav
