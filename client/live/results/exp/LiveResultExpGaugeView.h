#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/effects/UIGradient.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A level with its experience gauge, at any progress of a gain.
class LiveResultExpGaugeView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/results/ExpGauge";

    /// `expProgress` ranges from 0 (before) to 1 (after). With `isPartial`, a single missing point is shown as zero.
    void SetData(const ExpDiffModel& data, float expProgress, bool isPartial = false);
    void SetDataEmpty();
    /// Animates only the bar; the numbers change at the start and the end.
    Task<> PlayGaugeAnimationAsync(ExpDiffModel model, float duration);
    void SetColor(Color color) { _gaugeGradient->SetColor(color, color); }

    // During a rank-up animation, the level labels are replaced by highlighted ones:
    /// Prepares the highlighted labels.
    void SetColorChangedText();
    /// Restores the normal labels.
    void ResetRank();

    FIELDS(optional(_level), optional(_currentValue), _nextLevelExp, _gauge, optional(_gaugeGradient), optional(_max),
           optional(_maxText), optional(_nextLevel), optional(_levelDark), optional(_nextLevelDark))

  private:
    static constexpr float MostAnimatedLevels = 5;

    void ShowMax(bool isMax);
    void Show(const ExpGaugeModel& state);

    Ptr<Label> _level, _currentValue, _nextLevel, _levelDark, _nextLevelDark;
    Ptr<Label> _nextLevelExp; ///< shown with its parent, which contains the caption
    Ptr<Gauge> _gauge;
    Ptr<UIGradient> _gaugeGradient;
    Ptr<GameObject> _max, _maxText;
};

} // namespace Zav
