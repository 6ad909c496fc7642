#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The level of something that is being upgraded: what the chosen items add to it, and the round gauge that then fills.
class UpgradingLevelView : public Component {
  public:
    void SetData(const ExpDiffModel& model);
    /// Shows the part of `rate` below 1, unless the gauge is full.
    void SetLevelExpBar(int level, float rate, bool fillGauge);

    // Cancelling any of these finishes it at once.

    /// Fills the gauge from the level before to the one after, through the last five levels at most.
    Task<> PlayGaugeAnimationAsync(ExpDiffModel model, float duration, CancellationToken token = {});
    Task<> SlideOutPanelFromInitialAsync(CancellationToken token = {});
    /// Slides to its place in the result.
    Task<> SlideInToUpgradeEffectAsync(CancellationToken token = {});

    FIELDS(_beforeLevelText, _afterLevelText, _afterLevelGaugeText, _earningExpText, _remainingExpToNextLevelText,
           _expBar, _expLight, _levelUpAnimation, _loopAnimation, _isPlayGaugeAnimation)

  private:
    RectTransform& Rect() const { return gameObject().rect(); }
    void ShowAfter(const ExpGaugeModel& after) { SetLevelExpBar(after.Level.Value, after.Progress, after.IsMaxLevel); }

    Ptr<Label> _beforeLevelText, _afterLevelText; ///< the second one only while the level rises
    Ptr<Label> _afterLevelGaugeText;              ///< in the middle of the gauge
    Ptr<Label> _earningExpText, _remainingExpToNextLevelText;
    Ptr<Image> _expBar;
    Ptr<Transform> _expLight; ///< turns with the gauge's end
    Ptr<Animation> _levelUpAnimation, _loopAnimation;
    bool _isPlayGaugeAnimation = true; ///< otherwise the gauge jumps
};

} // namespace Zav
