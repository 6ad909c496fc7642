/*
 * Implements the small pieces that the result screens share: panels that fade in or jump to their
 * end state, judgement counts, a pulse for multiplier signs, and the boost labels. The boost views
 * write their texts and then decide from the multiplier whether to appear. For a LiveResultData,
 * the event view needs StockUseInfo and the voltage view needs it to be absent, so at most one of
 * them shows.
 */
#include "client/live/results/LiveResultPanels.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/options/Option.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/core/Tween.h"
#include "shared/DefinedGameTextType.h"
#include "shared/events/RavePlay.h"
#include "shared/masters/CommonValueMaster.h"

#include <numbers>

COMPONENT(Zav::LiveResultAnimationPanelBase)
COMPONENT(Zav::LiveResultAutoLoopVoltageBoostView)
COMPONENT(Zav::LiveResultRewardEventBoostView)
COMPONENT(Zav::LiveResultRewardVoltageBoostView)

namespace Zav {

void LiveResultAnimationPanelBase::Initialize() {
    for (const auto& group : _canvasGroups)
        group->SetAlpha(0);
}

Task<> LiveResultAnimationPanelBase::ShowAsync(bool isPlayAnimation, CancellationToken token) {
    // Starting the clip and forwarding it at once applies its last frame, so the panel looks the
    // same as after the full animation.
    if (!isPlayAnimation) {
        _animation->gameObject().SetActive(true);
        _animation->Play();
        FastForwardAndStop(*_animation);
        return Done();
    }
    // A cancelled token just drops the sound; the call below still has to run to bring the panel
    // to its final state.
    if (!token.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::Scroll);
    return PlayOrSkipAsync(_animation, std::move(token));
}

bool ListsJustPerfect(const LiveModel& model) {
    return model.ShowJustPerfect && Option::Current().JustPerfectViewType != JustPerfectViewType::Off;
}

EvaluationCounts GetListedCounts(EvaluationCounts counts, bool listsJustPerfect) {
    // The exchange empties the just-perfect count while adding it to perfect, so the sum is kept:
    // 300 and 120 become 0 and 420.
    if (!listsJustPerfect)
        counts[size_t(Evaluation::Perfect)] += std::exchange(counts[size_t(Evaluation::JustPerfect)], 0);
    return counts;
}

void Pulse(std::vector<Ptr<Transform>> signs, float duration, CancellationToken token) {
    const auto scale = [signs = std::move(signs)](float progress) {
        // Half a sine wave: the size goes from 1 to 1.2 at the middle and back to 1.
        const float size = 1 + 0.2f * std::sin(std::numbers::pi_v<float> * progress);
        for (const auto& sign : signs)
            if (sign)
                sign->SetLocalScale({size, size, size});
    };
    // Linear, because the sine already shapes the movement. Cancelling completes the tween, which
    // leaves the signs at size 1 instead of somewhere in between.
    Tween::Between<float>(0, 1, duration, scale)
        .SetEase(Ease::Linear)
        .Wait(std::move(token), WhenCanceled::CompleteQuietly)
        .Forget();
}

void LiveResultAutoLoopVoltageBoostView::Initialize() {
    const auto& loop = AutoLoopLiveStatus::Instance();
    _loopCount->SetText(Format(DefinedGameTextType::XTimesAmount, loop.CurrentLoopCount));
    SetActive(loop.IsEnabled && loop.CurrentLoopCount > 1);
}

void LiveResultRewardEventBoostView::SetData(const LiveResultData& data) {
    const int multiplier = data.LiveResult.BoostMultiplier;
    _multiplier->SetText(Format(DefinedGameTextType::XTimesWithExclamation, multiplier));
    const bool isShown =
        multiplier > 1 && data.StockUseInfo && data.LiveStartInfo->Mode().GetRules(*data.LiveStartInfo).ShowsEventBoost;
    gameObject().SetActive(isShown);
    // Past this point StockUseInfo is known to be set, which the lines below rely on.
    if (!isShown)
        return;
    const StockMaster& stock = *data.StockUseInfo->StockMaster;
    // The amount is for all boosts together: a multiplier of 3 with 20 per use shows 60. It is
    // widened before multiplying to avoid an int overflow.
    _text->SetText(
        Format(DefinedGameTextType::EventStockUseNum, stock.Name, int64_t(multiplier) * data.StockUseInfo->UseAmount));
    BindFramelessIconAsync(stock, *_icon).Forget();
}

void LiveResultRewardVoltageBoostView::SetData(const LiveResultData& data) {
    const int multiplier = data.LiveResult.BoostMultiplier;
    _count->SetText(std::to_string(multiplier));
    _multiplier->SetText(Format(DefinedGameTextType::XTimesWithExclamation, multiplier));
    _raveBoostCount->gameObject().SetActive(false);
    SetActive(multiplier > 1 && !data.StockUseInfo);
}

void LiveResultRewardVoltageBoostView::SetData(const EventRavePlayResult& result) {
    const int uses = result.RavePointUseCount;
    // Also keeps the division by `uses` below from dividing by zero.
    if (uses < 1)
        return SetActive(false);
    const int bonus = result.IsBoostedBonus ? GetValue(CommonValueType::EventRaveFlyerBonusRate) : 0; // in thousandths
    // The bonus is added once, not per use. With 2 uses and a bonus of 500, the total is 2.5, and
    // the sign beside the count shows it spread over the uses: 1 + 250 thousandths, so 2 times
    // 1.25.
    const float total = float(bonus) * 0.001f + float(uses);
    _count->SetText(std::to_string(uses));
    _raveBoostCount->gameObject().SetActive(uses > 1); // otherwise the total says the same
    _raveBoostCount->SetText(Format("×{0:0.0#}", 1 + float(bonus / uses) * 0.001f));
    _multiplier->SetText(Format(DefinedGameTextType::XTimesWithExclamation, Format("{0:0.0#}", total)));
    // A single use without a bonus gives exactly 1, which is no boost, so the view hides.
    SetActive(total > 1);
}

} // namespace Zav
