#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The level of something that is being upgraded: its gain from the selected items, and the round gauge that then
/// fills.
class UpgradingLevelView : public Component {
  public:
    void SetData(const ExpDiffModel& model);
    /// Shows the fractional part of `rate`, unless the gauge is full.
    void SetLevelExpBar(int level, float rate, bool fillGauge);

    // Cancelling these jumps to the end of the animation.

    /// Fills the gauge from the previous level to the new one, but shows at most the last five levels.
    Task<> PlayGaugeAnimationAsync(ExpDiffModel model, float duration, CancellationToken token = {});
    Task<> SlideOutPanelFromInitialAsync(CancellationToken token = {});
    /// Slides to its position in the result.
    Task<> SlideInToUpgradeEffectAsync(CancellationToken token = {});

    FIELDS(_beforeLevelText, _afterLevelText, _afterLevelGaugeText, _earningExpText, _remainingExpToNextLevelText,
           _expBar, _expLight, _levelUpAnimation, _loopAnimation, _isPlayGaugeAnimation)

  private:
    RectTransform& Rect() const { return gameObject().rect(); }
    void ShowAfter(const ExpGaugeModel& after) { SetLevelExpBar(after.Level.Value, after.Progress, after.IsMaxLevel); }

    Ptr<Label> _beforeLevelText, _afterLevelText; ///< the second is only shown while the level increases
    Ptr<Label> _afterLevelGaugeText;              ///< in the centre of the gauge
    Ptr<Label> _earningExpText, _remainingExpToNextLevelText;
    Ptr<Image> _expBar;
    Ptr<Transform> _expLight; ///< rotates with the end of the gauge
    Ptr<Animation> _levelUpAnimation, _loopAnimation;
    float _gaugeStart = 0;
    bool _isPlayGaugeAnimation = true; ///< if false, the gauge jumps
};

} // namespace Zav
