#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Shared {
struct DeckParameterDetail;
}

namespace Zav {

/// The power of a deck as a bar, with a piece for each source and marks to measure it by.
class DeckPowerGauge : public Component {
  public:
    /// Places on the bar, from 0 to 1, with their labels.
    using Scales = std::vector<std::pair<float, std::string>>;

    /// Once. `maxValue` fills the bar; there is no mark at 0.
    void SetScales(float maxValue, const Scales& scales);
    void SetData(const DeckParameterDetail& detail);
    /// Where a live lowers the power to `totalValue`.
    void SetArrangeTotalData(const DeckParameterDetail& detail, int totalValue);

    FIELDS(many(6, _paramGauges), copied(_gaugeScaleBase), optional(_paramIcons), optional(_paramLabels),
           _gaugeMaxValue)

  private:
    void ShowLegend(const DeckParameterDetail& detail);

    // By source.
    std::vector<Ptr<RectTransform>> _paramGauges;
    std::vector<Ptr<GameObject>> _paramIcons, _paramLabels;
    Ptr<RectTransform> _gaugeScaleBase; ///< with a label in it
    float _gaugeMaxValue = 1;
};

} // namespace Zav
