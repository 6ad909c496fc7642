/*
 * Writes the numbers of a deck's power to labels. `SetData` and `SetArrangeTotalData` both go
 * through `SetRestrictData` and then replace part of its result, so their own steps must come
 * after it. The power gauge reduces its values with `ArrangeTotal` too, which keeps the bar and
 * the numbers in step.
 */
#include "client/ui/decks/DeckPowerView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/ui/controls/Flyout.h"
#include "engine/core/Rounding.h"
#include "shared/DefinedGameTextType.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::DeckPowerView)

namespace Zav {
namespace {

constexpr const char* ParameterDownFormat = "<color=#449EBC>{0}</color>";

void SetPower(Label& label, int value, bool isDown) {
    isDown ? label.SetText(Format(ParameterDownFormat, value)) : SetInt(label, value);
}

} // namespace

DeckParameterDetail ArrangeTotal(DeckParameterDetail detail, int totalValue) {
    // The test avoids a division by zero. A total of 2000 reduced to 500 gives a rate of 0.25,
    // which turns a part of 333 into 83. As each part is cut separately, the parts may add up to
    // slightly less than the new total.
    const float rate = detail.Total == 0 ? 0 : float(totalValue) / float(detail.Total);
    for (int& value : detail.Parameters)
        value = Truncate(rate * float(value));
    for (int& value : detail.Details)
        value = Truncate(rate * float(value));
    detail.Total = totalValue;
    return detail;
}

void DeckPowerView::Start() { Flyout::Bind(*_detailWindow, *_detailButton); }

void DeckPowerView::SetData(const DeckParameterDetail& detail, bool showWithoutEvent) {
    SetRestrictData(detail);
    // Overwrites the total just written by `SetRestrictData` with one text that holds both totals.
    if (showWithoutEvent)
        _totalParamText->SetText(Format("{0}{1}{2}", detail.Total,
                                        ToText(DefinedGameTextType::NoEventSpecificEffectRich),
                                        detail.WithoutEventTotal));
}

void DeckPowerView::SetArrangeTotalData(const DeckParameterDetail& detail, int totalValue) {
    SetRestrictData(ArrangeTotal(detail, totalValue), true, true);
    // `detail` is still the unreduced argument here, whereas `SetRestrictData` chose what to hide
    // by the reduced copy.
    for (size_t i = 0; i < _detailTexts.size(); ++i) // keeps sources that were reduced to 0
        SetActiveFromParent(*_detailTexts[i], detail.Details.at(i) > 0);
}

void DeckPowerView::SetRestrictData(const DeckParameterDetail& detail, bool isDownTotal, bool isDownParameter) {
    SetPower(*_totalParamText, detail.Total, isDownTotal);
    for (size_t i = 0; i < _paramTexts.size(); ++i)
        SetPower(*_paramTexts[i], detail.Parameters.at(i), isDownParameter);
    ShowPowerSources(_detailTexts, detail);
    ShinePointParameter(_paramShinyEffects, detail);
}

void ShowPowerSources(const std::vector<Ptr<Label>>& texts, const DeckParameterDetail& detail) {
    // Stops at the shorter of the two lists; labels without a matching source are left untouched.
    for (size_t i = 0; i < std::min(texts.size(), detail.Details.size()); ++i) {
        SetInt(*texts[i], detail.Details[i]);
        SetActiveFromParent(*texts[i], detail.Details[i] > 0);
    }
}

void ShinePointParameter(const std::vector<Ptr<ShinyEffect>>& effects, const DeckParameterDetail& detail) {
    const bool bringsPoints = detail.EventPointParameterRate != 0 || detail.EventPointParameterBonusValue != 0 ||
                              detail.EventPointParameterBaseValue != 0;
    // An effect belongs to the parameter whose id equals its position. The others are switched off
    // explicitly, so nothing keeps shining from a deck shown before.
    for (int i = 0; const auto& effect : effects)
        effect->SetEnabled(i++ == detail.EventPointParameterId && bringsPoints);
}

} // namespace Zav
