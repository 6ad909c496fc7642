/*
 * Works out the three parameters of a card for display and writes them into labels, on request
 * next to the values after a change. The comparing `SetData` first calls the plain one, which
 * fills the first labels and hides the second ones, and then shows those that are needed.
 */
#include "client/ui/cards/CardParameterView.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::CardParameterView)

namespace Zav {

std::array<int, 3> GetShownParameters(const Card& card, bool ignoreParameterLevel) {
    // The entry alone is not enough: with a rate of 0 the card still takes its values from
    // `GetParameters`.
    const bool isRaised = card.SugorokuUpdateParameter && card.SugorokuUpdateParameter->UpRateToDouble() > 0;
    const auto at = [&](const auto& levels) {
        return isRaised ? card.GetParametersWithoutOverwrite(levels) : card.GetParameters(levels);
    };
    return ignoreParameterLevel ? at(std::array{1, 1, 1}) : at(*Player::Data());
}

Color GetComparisonColor(int value, int compareValue, Color same) {
    return value > compareValue ? ColorPreset::ParameterUp : value < compareValue ? ColorPreset::ParameterDown : same;
}

void CardParameterView::SetData(std::span<const int> parameters) {
    // Extra values or extra labels are ignored, so neither list is read past its end.
    for (size_t i = 0; i < std::min(parameters.size(), _beforeParamTexts.size()); ++i)
        SetInt(*_beforeParamTexts[i], parameters[i]);
    for (const auto& text : _afterParamTexts)
        text->gameObject().SetActive(false);
}

void CardParameterView::SetData(const Card& cardBefore, const Card& cardAfter, bool forceShowDiff) {
    const auto before = GetShownParameters(cardBefore), after = GetShownParameters(cardAfter);
    SetData(before);
    for (size_t i = 0; i < std::min({after.size(), _beforeParamTexts.size(), _afterParamTexts.size()}); ++i) {
        Label& text = *_afterParamTexts[i];
        // A change from 100 to 90 stays hidden unless `forceShowDiff` is set, and is then shown in
        // the colour for a decrease.
        text.gameObject().SetActive(forceShowDiff || before[i] < after[i]);
        SetInt(text, after[i]);
        // An unchanged value takes the colour of the label it is compared with.
        text.SetColor(GetComparisonColor(after[i], before[i], _beforeParamTexts[i]->Color()));
    }
}

} // namespace Zav
