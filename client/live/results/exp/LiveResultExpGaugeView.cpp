/*
 * Shows a level and its experience on a gauge, either as a fixed state or somewhere between two
 * states. SetData draws one given moment for a caller that drives the progress, while
 * PlayGaugeAnimationAsync runs by itself from Before to After. Both treat level and progress as
 * one number whose fraction fills the gauge. SetColorChangedText and ResetRank serve a second pair
 * of level labels.
 */
#include "client/live/results/exp/LiveResultExpGaugeView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundPlayer.h"
#include "framework/extensions/PlaybackExtensions.h"

COMPONENT(Zav::LiveResultExpGaugeView)

namespace Zav {
namespace {

template <class Number> void Write(const Ptr<Label>& optional, Number number) {
    if (optional)
        SetInt(*optional, number);
}

void Activate(const Ptr<Label>& optional, bool isActive) {
    if (optional)
        optional->gameObject().SetActive(isActive);
}

/// Cards that rise together share the sound, because several would only be louder.
void PlayLevelUpSound() {
    static PerApplication<Playback> running;
    if (running->Status() == PlaybackStatus::Removed)
        running = SoundPlayer::SE().Play(OutgameSE::CardLevelUp);
}

} // namespace

void LiveResultExpGaugeView::ShowMax(bool isMax) {
    SetActiveFromParent(*_nextLevelExp, !isMax);
    if (_max)
        _max->SetActive(isMax);
}

void LiveResultExpGaugeView::Show(const ExpGaugeModel& state) {
    ShowMax(state.IsMaxLevel);
    Write(_level, state.Level.Value);
    Write(_nextLevelExp, state.ExpToNextLevel);
    Write(_currentValue, state.Level.Exp);
    _gauge->SetFillAmount(state.IsMaxLevel ? 1 : state.Progress);
}

void LiveResultExpGaugeView::SetData(const ExpDiffModel& data, float expProgress, bool isPartial) {
    // The maximum is shown only at a progress of exactly 1, so a caller has to end on that value.
    // A card that began at the maximum skips the interpolation altogether.
    if (data.Before.IsMaxLevel || (expProgress == 1 && data.After.IsMaxLevel)) {
        Show(data.After);
        Activate(_nextLevelDark, false);
        if (_maxText)
            _maxText->SetActive(true);
        return;
    }
    ShowMax(false);
    const int remaining = data.LerpExpToNextLevel(expProgress);
    const float shown = data.Lerp(&ExpGaugeModel::LevelAndProgress, expProgress);
    Write(_nextLevelExp, isPartial && remaining == 1 ? 0 : remaining);
    Write(_level, shown);
    Write(_nextLevelDark, shown + 1);
    Write(_currentValue, data.Lerp([](const ExpGaugeModel& state) { return state.Level.Exp; }, expProgress));
    // The fraction is the fill: 12.25 means level 12 with a quarter of the gauge, and each new
    // level starts from empty.
    _gauge->SetFillAmount(std::fmod(shown, 1.f));
}

void LiveResultExpGaugeView::SetDataEmpty() {
    ShowMax(false);
    for (const auto& label : {_level, _nextLevelExp, _currentValue})
        if (label)
            label->SetText("-");
    _gauge->SetFillAmount(0);
}

Task<> LiveResultExpGaugeView::PlayGaugeAnimationAsync(ExpDiffModel model, float duration) {
    Show(model.Before);
    if (model.Before.IsMaxLevel)
        co_return;
    const CancellationToken destroyed = DestroyToken();
    const float to = model.After.LevelAndProgress();
    // Long rises are cut at the front. If the limit were 3, a rise from 2.5 to 10.5 would start at
    // 7.5.
    const float from = std::max(model.Before.LevelAndProgress(), to - MostAnimatedLevels);
    bool awaitsLevelUp = model.IsLevelUp();
    const auto show = [&](float progress) {
        destroyed.ThrowIfCanceled();
        const float value = from + Clamp01(progress) * (to - from);
        _gauge->SetFillAmount(std::fmod(value, 1.f));
        // The sound waits for the final level and plays once; levels passed on the way are silent.
        if (Truncate(value) == model.After.Level.Value && std::exchange(awaitsLevelUp, false))
            PlayLevelUpSound();
    };
    co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(duration, show);
    // Until here only the gauge has moved. This writes the new level and numbers, and fills the
    // gauge at the maximum, where the fraction could be 0.
    Show(model.After);
}

void LiveResultExpGaugeView::SetColorChangedText() {
    // Copies what the other pair shows, so SetData has to write those labels first.
    _levelDark->SetText(_level->Text());
    _nextLevel->SetText(_nextLevelDark->Text());
}

void LiveResultExpGaugeView::ResetRank() {
    Activate(_level, true);
    // SetData hides this label at the maximum level, so it has to be switched on again here.
    Activate(_nextLevelDark, true);
    Activate(_levelDark, false);
    Activate(_nextLevel, false);
}

} // namespace Zav
