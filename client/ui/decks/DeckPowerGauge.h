#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Shared {
struct DeckParameterDetail;
}

namespace Zav {

/// Shows the power of a deck as a bar, with a segment for each source, and a scale.
class DeckPowerGauge : public Component {
  public:
    /// Positions on the bar from 0 to 1, with their labels.
    using Scales = std::vector<std::pair<float, std::string>>;

    static constexpr float FullPower = 210000; ///< the end of a scale with score ranks
    /// The powers at which a deck reaches each score rank, if it is played without a mistake.
    static Scales GetScoreRankScales();

    /// Call once. `maxValue` is the power of a full bar; 0 has no mark.
    void SetScales(float maxValue, const Scales& scales);
    void SetData(const DeckParameterDetail& detail);
    /// For a live that reduces the power to `totalValue`.
    void SetArrangeTotalData(const DeckParameterDetail& detail, int totalValue);

    FIELDS(many(6, _paramGauges), copied(_gaugeScaleBase), optional(_paramIcons), optional(_paramLabels),
           _gaugeMaxValue)

  private:
    void ShowLegend(const DeckParameterDetail& detail);

    // By source.
    std::vector<Ptr<RectTransform>> _paramGauges;
    std::vector<Ptr<GameObject>> _paramIcons, _paramLabels;
    Ptr<RectTransform> _gaugeScaleBase; ///< contains a label
    float _gaugeMaxValue = 1;
};

} // namespace Zav
