/*
 * Animates the experience panels: slide-in, scrolling, counting numbers and filling gauges. A
 * gauge animation draws its start state first, slides the panel in, and then redraws the gauges
 * with a rate that runs from 0 to 1. The user panel builds on the same drawing and filling steps,
 * but splits a gain that crosses a rank into two fills with the rank-up animation between them.
 */
#include "client/live/results/exp/LiveResultExpGroupView.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/CountingSound.h"
#include "client/app/sound/SoundPlayer.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/UserExpMaster.h"

COMPONENT(Zav::LiveResultExpSlideInPanelBase)
COMPONENT(Zav::LiveResultExpGroupView)
COMPONENT(Zav::LiveResultUserExpGroupView)

namespace Zav {

void LiveResultExpSlideInPanelBase::Awake() {
    Zarodor::Extensions::SetAnchoredPositionX(*_body, float(_awakePositionX));
}

Task<> LiveResultExpSlideInPanelBase::SlideInAsync(CancellationToken token) {
    // The scroll is not awaited, so the returned task ends with the slide even if the list is
    // still moving.
    if (_scrollRect)
        ScrollToAsync(token).Forget();
    if (!token.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::Scroll);
    return AnchoredMoveToX(*_body, 0, SlideInSeconds).Wait(token, WhenCanceled::CompleteQuietly);
}

Task<> LiveResultExpSlideInPanelBase::ScrollToAsync(CancellationToken token) {
    // Each frame covers a fifth of the remaining way: towards 100, y goes 0, 20, 36, 48.8. The
    // loop ends once at most 1 is left, and does nothing if the content is already that far.
    constexpr float SharePerFrame = 0.2f;
    const RectTransform& panel = gameObject().rect();
    // A panel of height 200 at y -900 in a viewport of 600 gives 200 + 900 - 600 = 500.
    const float target = panel.Size().y - panel.AnchoredPosition().y - _scrollRect->Viewport().Size().y;
    const auto content = _scrollRect->Content();
    for (float y = content->AnchoredPosition().y; target - y > 1;) {
        y = token.IsCanceled() ? target : y + (target - y) * SharePerFrame;
        Zarodor::Extensions::SetAnchoredPositionY(*content, y);
        co_await NextFrame(DestroyToken());
    }
}

void LiveResultExpGroupView::Awake() {
    LiveResultExpSlideInPanelBase::Awake();
    _getExpText->SetAlpha(0);
}

Task<> LiveResultExpGroupView::ShowExpAsync(int exp, CancellationToken token) {
    SetInt(*_getExpText, exp, true);
    return FadeTo(*_getExpText, 1, GaugeAnimateLatterSeconds).Wait(token, WhenCanceled::CompleteQuietly);
}

Task<> LiveResultExpGroupView::BoostAnimateAsync(int boostMultiplier, int getExp, CancellationToken token) {
    // Also keeps a multiplier of 0 away from the division below.
    if (boostMultiplier < 2)
        return Done();
    return PlayRaiseDurationTimeAsync(
        *_getExpText, getExp,
        {.beforeNumber = getExp / boostMultiplier, .duration = GaugeAnimateSeconds, .prefix = "+"}, token);
}

void LiveResultExpGroupView::Draw(const std::vector<ExpDiffModel>& models, float rate, bool isPartial) {
    Zarodor::Extensions::ZipExecute(_gauges, models, [&](auto& gauge, auto& model) {
        // Eases out, since the curve is steep at first and flat at the end: rate 0.5 gives 1.5 *
        // 0.5 = 0.75, while 0 and 1 stay as they are.
        if (gauge)
            gauge->SetData(model, (2 - rate) * rate, isPartial);
    });
}

// `models` is taken by value so that it lives in the coroutine, where `draw` refers to it across
// the wait.
Task<> LiveResultExpGroupView::FillAsync(std::vector<ExpDiffModel> models, bool isPartial, CancellationToken token) {
    const auto draw = [&](float rate) { Draw(models, rate, isPartial); };
    co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(GaugeAnimateSeconds, draw, token);
    // Puts the gauges at their exact end, whatever rate the interval stopped at.
    draw(1);
}

Task<> LiveResultExpGroupView::GaugeAnimateAsync(CancellationToken token, std::vector<ExpDiffModel> dataList) {
    // Drawn before the slide, so that the panel comes in with the old values.
    Draw(dataList, 0);
    co_await SlideInAsync(token);
    if (std::ranges::none_of(dataList, [](const ExpDiffModel& model) { return model.GetExp() > 0; }))
        co_return;
    const Disposing sound(PlayCountingSound());
    co_await FillAsync(std::move(dataList), false, token);
}

Task<> LiveResultUserExpGroupView::GaugeUserAnimateAsync(CancellationToken token, ExpDiffModel modelData) {
    const std::vector whole{modelData};
    if (!modelData.IsLevelUp())
        co_return co_await GaugeAnimateAsync(token, whole);
    Draw(whole, 0);
    co_await SlideInAsync(token);
    if (modelData.GetExp() < 1)
        co_return;

    // The first half stops one point before the new rank, and the second half starts exactly at it.
    const Level after = modelData.After.Level;
    // Example: going from rank 10 to rank 12 with 5000 points, where rank 12 starts at 4800, the
    // first half ends at rank 11 with 4799 and the second runs from 4800 to 5000. Without a table
    // entry the second half starts at its own end and does not move.
    const Level rankStart{after.Value, UserExpMaster::LevelToExp(after.Value).value_or(after.Exp)};
    modelData.UpdateLevel({rankStart.Value - 1, rankStart.Exp - 1});
    const std::vector firstHalf{modelData};
    const std::vector secondHalf{ExpDiffModel(rankStart, after, UserExpMaster::LevelToExp)};

    const Disposing sound(PlayCountingSound());
    co_await FillAsync(firstHalf, true, token);
    _gauges.at(0)->SetColorChangedText();
    co_await PlayOrSkipAsync(_rankUpAnimation, token);
    // The empty token makes this pause independent of `token`, so the new rank stays highlighted
    // for a moment even after a skip.
    co_await DelayOrSkipAsync(DelayAfterRankUpMillisecond, {});
    // The new rank is drawn before the normal labels return, so they do not show the old one
    // again.
    Draw(secondHalf, 0);
    _gauges.at(0)->ResetRank();
    co_await FillAsync(secondHalf, false, token);
}

} // namespace Zav
