#pragma once
#include "client/ui/controls/Gauge.h"
#include "shared/outgame/Gacha.h"

namespace Shared {
struct GachaMaster;
}

namespace Zav {

/// Counts draws towards a bonus. Balloons above the bar say what waits at its end and on the way there.
class GachaBonusGauge : public Component {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/bonuses/BonusGauge";

    /// Hides the gauge when `maxValue` is 0.
    void Render(int maxValue, int current);
    void RenderBalloons(const GachaMaster& gachaMaster);

    FIELDS(_gauge, _bonusMaxValueText, _currentValueText, _bonusBalloon, _bonusBalloonText, _subBonusBalloon,
           _subBonusBalloonText, _balloonFame, _subBalloonFame)

  private:
    void RenderTriggerBalloons(const GachaMaster& gachaMaster);

    Ptr<Gauge> _gauge;
    Ptr<Label> _bonusMaxValueText, _currentValueText;
    Ptr<RectTransform> _bonusBalloon;
    Ptr<Label> _bonusBalloonText;
    Ptr<GaugeSubBalloon> _subBonusBalloon; ///< also what the balloons of a festival's triggers are copied from
    Ptr<Label> _subBonusBalloonText;
    Ptr<RectTransform> _balloonFame, _subBalloonFame; ///< laid out again after a change
    std::vector<Ptr<GaugeSubBalloon>> _instantiatedSubBalloons;
};

/// All gauges of a gacha. It hides when the gacha counts nothing.
class GachaBonusGaugeContainer : public Component {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/bonuses/BonusGauges";

    void Render(const GachaMaster& master, int bonusCount, GachaSelectBonusStatus selectBonus, int randomBonusCount,
                int fesRouletteBonusCount);

    FIELDS(_bonusGauge, _selectableCardBonusGauge, _randomBonusGauge, _fesRouletteBonusGauge)

  private:
    Ptr<GachaBonusGauge> _bonusGauge, _selectableCardBonusGauge, _randomBonusGauge, _fesRouletteBonusGauge;
};

} // namespace Zav
