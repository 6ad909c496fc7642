/*
 * Shows an upgrade's experience gain as texts and a round gauge. SetData comes first: it fills the
 * texts, shows the final gauge and stores where the animation will begin.
 * SlideInToUpgradeEffectAsync then puts the gauge back to that start, and PlayGaugeAnimationAsync
 * runs it up to the new level, playing the level-up effects on the way.
 */
#include "client/ui/upgrades/UpgradingLevelView.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::UpgradingLevelView)

namespace Zav {
namespace {

/// Returns the level at which the gauge begins to rise, with the progress to the next one.
float GaugeStart(const ExpDiffModel& model) {
    constexpr float MostAnimatedLevels = 5;
    // From 3.5 to 12.25 the gauge starts at 7.25; from 10.5 to 12.25 it starts at 10.5.
    return std::max(model.Before.LevelAndProgress(), model.After.LevelAndProgress() - MostAnimatedLevels);
}

void Restart(Animation& animation) {
    animation.gameObject().SetActive(true);
    animation.Play();
}

} // namespace

void UpgradingLevelView::SetData(const ExpDiffModel& model) {
    _earningExpText->SetText(Format("+{0:#,##0}", model.GetExp()));
    _beforeLevelText->SetText(std::to_string(model.Before.Level.Value));
    _afterLevelText->gameObject().SetActive(model.IsLevelUp());
    _afterLevelText->SetText(std::to_string(model.After.Level.Value));
    ShowAfter(model.After);
    _gaugeStart = GaugeStart(model);
    _remainingExpToNextLevelText->SetText(model.After.IsMaxLevel ? "--" : ToCommaString(model.After.ExpToNextLevel));
}

void UpgradingLevelView::SetLevelExpBar(int level, float rate, bool fillGauge) {
    // The integer part is the level, so 7.25 fills a quarter. A rate of exactly 1 would wrap to 0,
    // which is why a full gauge needs fillGauge.
    const float fill = fillGauge ? 1 : std::fmod(std::max(rate, 0.f), 1.f);
    _afterLevelGaugeText->SetText(std::to_string(level));
    _expBar->SetFillAmount(fill);
    _expLight->SetLocalEulerAngles({0, 0, -360 * fill});
}

Task<> UpgradingLevelView::PlayGaugeAnimationAsync(ExpDiffModel model, float duration, CancellationToken token) {
    bool awaitsLevelUp = model.IsLevelUp();
    const auto celebrate = [&] {
        // The exchange clears the flag, so the effects play once even though both show and the end
        // of the animation call this.
        if (!std::exchange(awaitsLevelUp, false))
            return;
        SoundPlayer::SE().Play(OutgameSE::CardLevelUp);
        Restart(*_levelUpAnimation);
    };
    if (_isPlayGaugeAnimation && !token.IsCanceled()) {
        // Held as a local so that it can still be asked after the view is destroyed, before any
        // member is touched.
        const CancellationToken destroyed = DestroyToken();
        const float from = GaugeStart(model), to = model.After.LevelAndProgress();
        const auto show = [&](float progress) {
            destroyed.ThrowIfCanceled();
            const float value = from + Clamp01(progress) * (to - from);
            SetLevelExpBar(Truncate(value), value, false);
            if (Truncate(value) == model.After.Level.Value)
                celebrate();
        };
        co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(duration, show, token);
        destroyed.ThrowIfCanceled();
    }
    // Covers a skipped gauge; does nothing if the effects have already played.
    celebrate();
    ShowAfter(model.After);
    if (model.IsLevelUp())
        Restart(*_loopAnimation);
}

Task<> UpgradingLevelView::SlideOutPanelFromInitialAsync(CancellationToken token) {
    return SlideToXAsync(Rect(), -2414, 0.5f, std::move(token));
}

Task<> UpgradingLevelView::SlideInToUpgradeEffectAsync(CancellationToken token) {
    Zarodor::Extensions::SetAnchoredPositionY(Rect(), -88);
    if (_isPlayGaugeAnimation) // until now it has shown the result
        SetLevelExpBar(Truncate(_gaugeStart), _gaugeStart, false);
    return SlideToXAsync(Rect(), -874, 0.2f, std::move(token));
}

} // namespace Zav
