/*
 * Draws the power of a deck as adjoining segments along a bar, with labelled marks cloned from one
 * template. `SetScales` has to run before `SetData`, because the segments are measured against the
 * maximum it stores.
 */
#include "client/ui/decks/DeckPowerGauge.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/ui/decks/DeckPowerView.h"
#include "shared/live/LiveCalculator.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::DeckPowerGauge)

namespace Zav {

DeckPowerGauge::Scales DeckPowerGauge::GetScoreRankScales() {
    Scales scales;
    for (ScoreRank rank : ValuesOf<ScoreRank>())
        scales.emplace_back(LiveCalculator::ScoreRankMultipliers.at(size_t(rank)) * LiveCalculator::GaugeMultiplier,
                            ToText(rank));
    return scales;
}

void DeckPowerGauge::SetScales(float maxValue, const Scales& scales) {
    _gaugeMaxValue = maxValue;
    for (auto& [position, label] : scales) {
        if (position == 0)
            continue;
        RectTransform& mark = Clone(*_gaugeScaleBase);
        mark.SetAnchors({position, 0.5f}, {position, 0.5f});
        mark.gameObject().SetActive(true);
        mark.GetComponentInChildren<Label>(true)->SetText(label);
    }
    // The template goes once the marks are made, which is why the scale can be set only once.
    _gaugeScaleBase->gameObject().Destroy();
}

void DeckPowerGauge::SetData(const DeckParameterDetail& detail) {
    int sum = 0;
    for (size_t i = 0; i < std::min(_paramGauges.size(), detail.Details.size()); ++i) {
        // Each segment starts where the sum so far ends. With a maximum of 1000 and sources of 300
        // and 200, the first spans 0 to 0.3 and the second 0.3 to 0.5. Beyond the maximum both
        // ends are clamped to 1, so later segments have no width.
        const float from = Clamp01(float(sum) / _gaugeMaxValue);
        sum += detail.Details[i];
        _paramGauges[i]->SetAnchors({from, 0}, {Clamp01(float(sum) / _gaugeMaxValue), 1});
    }
    ShowLegend(detail);
}

void DeckPowerGauge::SetArrangeTotalData(const DeckParameterDetail& detail, int totalValue) {
    SetData(ArrangeTotal(detail, totalValue));
    // Repeats the legend with the unreduced detail, so that a source cut to 0 by rounding keeps
    // its icon and label: 3 at a rate of 0.2 becomes 0.
    ShowLegend(detail);
}

void DeckPowerGauge::ShowLegend(const DeckParameterDetail& detail) {
    for (auto* objects : {&_paramIcons, &_paramLabels})
        for (size_t i = 0; i < objects->size(); ++i)
            (*objects)[i]->SetActive(i < detail.Details.size() && detail.Details[i] > 0);
}

} // namespace Zav
