/*
 * Counts down between two lives of a series, then opens the next live, unless the player skips the
 * wait or ends the series for the results. `_isLeaving` admits one exit at a time, and
 * `_isCounting` stops the frame loop as soon as an exit begins. If an exit fails, the buttons work
 * again, but the countdown does not resume.
 */
#include "client/live/results/LiveAutoLoopIntervalPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "shared/services/IAutoLoopLiveService.h"

COMPONENT(Zav::LiveAutoLoopIntervalPresenter)

namespace Zav {

Task<> LiveAutoLoopIntervalPresenter::InitializeInternalAsync() {
    _commonModule->ToggleShowUIs(false);
    _nextButtonText->SetText(ToText(DefinedGameTextType::ToNextLive));
    _autoLoopFinishButtonText->SetText(ToText(DefinedGameTextType::StopAutoLoop));
    AddSE(_nextButton->OnClick()).Subscribe([this] { PlayNextLiveAsync().Forget(); });
    AddSE(_autoLoopFinishButton->OnClick()).Subscribe([this] { EndLoopAsync().Forget(); });
    AndroidBackKey::RegisterClickCallback(_autoLoopFinishButton);
    // Shows the full time while the screen opens, since the loop starts only after that.
    UpdateCountdownUI(CountdownSeconds);
    return Done();
}

Task<> LiveAutoLoopIntervalPresenter::FinishOpenAsync() {
    // Taken before the first await, because the screen may be destroyed during it.
    const CancellationToken token = DestroyToken();
    co_await LiveResultPresenterBase::FinishOpenAsync();
    for (float remaining = CountdownSeconds; remaining > 0 && _isCounting; remaining -= Time::Delta()) {
        UpdateCountdownUI(remaining);
        co_await NextFrame(token);
    }
    // False if a button ended the wait; its handler then takes care of the exit.
    if (_isCounting)
        co_await PlayNextLiveAsync();
}

void LiveAutoLoopIntervalPresenter::UpdateCountdownUI(float remainingSeconds) {
    // Rounded up, so 2.1 seconds show as 3 while the ring is filled to 0.7.
    _countdownText->SetText(std::to_string(int(std::ceil(remainingSeconds))));
    _countImage->SetFillAmount(remainingSeconds / CountdownSeconds);
}

Task<> LiveAutoLoopIntervalPresenter::PlayNextLiveAsync() {
    // `exchange` returns the old value, so a second call during an exit stops here.
    if (std::exchange(_isLeaving, true))
        co_return;
    _isCounting = false;
    UpdateCountdownUI(0);
    auto& loop = AutoLoopLiveStatus::Instance();
    const int played = loop.CurrentLoopCount;
    loop.IncrementLoopCount();
    // The same start info serves the next live, so the bonus flag is read afresh.
    _data->LiveStartInfo->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    try {
        co_await LiveStart::OpenAsync<SingleLivePresenter>(Ptr<IModule>(this, *this), _data->LiveStartInfo);
    } catch (...) { // the player may try again or end the series
        // Undoes the increment, for example from 4 back to 3. The minimum keeps a count that was
        // lowered in the meantime, such as by a reset to 0.
        loop.CurrentLoopCount = std::min(loop.CurrentLoopCount, played);
        _isLeaving = false;
        throw;
    }
}

Task<> LiveAutoLoopIntervalPresenter::EndLoopAsync() {
    if (std::exchange(_isLeaving, true))
        co_return;
    _isCounting = false;
    try {
        // If the server ended the series but the results failed to load, a second attempt skips
        // this call.
        if (!_hasEnded)
            co_await LiveExit::CallAsync(ApiClient::Create<IAutoLoopLiveService>().BreakAsync());
        _hasEnded = true;
        Scheduler::Call([this] { _data->StoreExperience(); });
        co_await LoadAsync<LiveResultScoreGaugePresenter>(_data);
    } catch (...) {
        _isLeaving = false;
        // Once the server has ended the series, there is no next live to offer, so only the way to
        // the results stays. The screen may be gone after the wait, hence the check.
        if (IsAlive())
            _nextButton->gameObject().SetActive(!_hasEnded);
        throw;
    }
}

} // namespace Zav
