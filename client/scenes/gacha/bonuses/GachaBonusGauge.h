#pragma once
#include "client/ui/controls/Gauge.h"
#include "shared/outgame/Gacha.h"

namespace Shared {
struct GachaMaster;
}

namespace Zav {

/// Shows the number of draws towards a bonus. Balloons above the bar describe the bonus at its end and those before it.
class GachaBonusGauge : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/bonuses/BonusGauge";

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
    Ptr<GaugeSubBalloon> _subBonusBalloon; ///< also the prototype for the balloons of a festival's triggers
    Ptr<Label> _subBonusBalloonText;
    Ptr<RectTransform> _balloonFame, _subBalloonFame; ///< their layout is rebuilt after a change
    std::vector<Ptr<GaugeSubBalloon>> _instantiatedSubBalloons;
};

/// All gauges of a gacha. Hidden for a gacha without any.
class GachaBonusGaugeContainer : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/bonuses/BonusGauges";

    void Render(const GachaMaster& master, int bonusCount, GachaSelectBonusStatus selectBonus, int randomBonusCount,
                int fesRouletteBonusCount);

    FIELDS(_bonusGauge, _selectableCardBonusGauge, _randomBonusGauge, _fesRouletteBonusGauge)

  private:
    Ptr<GachaBonusGauge> _bonusGauge, _selectableCardBonusGauge, _randomBonusGauge, _fesRouletteBonusGauge;
};

} // namespace Zav
