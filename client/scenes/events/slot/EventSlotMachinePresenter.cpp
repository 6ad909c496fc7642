/*
 * Runs the slot machine screen around one EventSlotData that it shares with its views. A tap on
 * play runs one SpinAsync; when the view's IsAuto turns true, a run repeats SpinAsync until it
 * turns false again. SpinAsync asks the server for a result, stores it through Apply, and only
 * then shows it step by step. Automatic spins also go into SlotAutoSaveData, so their result can
 * be shown after the run, or at the next opening if the run was cut off. A new bonus time is
 * remembered during a spin and announced when the spin or the run is over.
 */
#include "client/scenes/events/slot/EventSlotMachinePresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventTermFilter.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/scenes/events/slot/EventSlotMachineView.h"
#include "client/scenes/events/slot/SlotAutoView.h"
#include "client/scenes/events/slot/SlotBonusStartNoticePopup.h"
#include "client/scenes/events/slot/SlotChanceTimeView.h"
#include "client/scenes/events/slot/SlotReelView.h"
#include "client/scenes/events/slot/SlotRewardListPopup.h"
#include "client/ui/events/slot/EventSlotBonusTimeView.h"
#include "client/ui/events/slot/SlotCommonView.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/device/ScreenSleep.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventSlotService.h"

namespace Zav {

using Text = DefinedGameTextType;

// Opens the machine with an empty EventSlotData, preferring a slot event that is running now. If
// none is running, the first one in the master is taken.
class EventSlotMachineDebugStarter : public ZavDebugStarter<EventSlotMachinePresenter> {
    Task<> InitializeAsync(EventSlotMachinePresenter& screen) override {
        const auto events = EventMaster::Where([](auto& event) { return event->Type == EventType::Slot; }).ToList();
        if (events.empty())
            throw Error("there is no slot event");
        const auto current =
            std::ranges::find_if(events, [](auto& event) { return IsValidTerm(*event, DateTimeHelper::Now()); });
        return screen.InitializeAsync(std::make_shared<EventSlotData>(),
                                      current == events.end() ? events.front() : *current);
    }
};

// The order matters: `_view->Initialize` chooses the bet, and the chance time view needs the
// multiplier of that bet. Play and automatic play are connected last, when the reels and the panel
// pictures are ready.
Task<> EventSlotMachinePresenter::InitializeAsync(std::shared_ptr<EventSlotData> slotData, EventMaster::Row master) {
    _slotData = std::move(slotData);
    _master = std::move(master);
    BindButtons();
    SetBlocker(false);
    _autoView->gameObject().SetActive(false);
    _commonView->Initialize(_master, _slotData);
    _bonusTimeView->Initialize(_master);
    _view->Initialize(
        _slotData, _master,
        [this](int bet) {
            return BindAsync(
                TextureCache::Instance().GetOrLoadAsync(Format("ondemand/event/slot/Slot_BG_{0}.jpg", bet)),
                *_background, DestroyToken());
        },
        [screen = Ptr<EventSlotMachinePresenter>(*this)](bool enabled) {
            if (screen)
                screen->SetBlocker(enabled);
        });
    _view->IsShortEffects.Subscribe([this](bool isShort) { _reelView->IsShortEffects = isShort; }).AddTo(*this);
    co_await WhenAll(_reelView->InitializeAsync(), LoadPicturesAsync());
    _chanceTimeView->Initialize(_slotData->ChanceTimeCount, _view->Multiplier());
    TermFilter(_view->OnPlay(), _master).Subscribe([this] { PlayAsync().Forget(); });
    // Only the change to true starts a run. The change to false is noticed by the loop in
    // SpinRepeatedlyAsync.
    _view->IsAuto.Changed().Where([](bool isAuto) { return isAuto; }).Subscribe([this](bool) {
        PlayAutomaticallyAsync().Forget();
    });
    co_await FadeModuleBase::InitializeAsync();
}

Task<> EventSlotMachinePresenter::FinishOpenAsync() {
    co_await FadeModuleBase::FinishOpenAsync();
    co_await ShowResultAndResetAsync(_master->Id); // of a run that was cut off
}

Task<> EventSlotMachinePresenter::LoadPicturesAsync() {
    // This lambda is not a coroutine: it formats the name and hands over the task before it
    // returns. As a coroutine it could still need its captures and `name` after they are gone,
    // because the tasks outlive this method.
    const auto load = [this](const Ptr<RawImage>& image, std::string_view name) {
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(Format("ondemand/event/slot/{0}.png", name)), *image,
                         DestroyToken());
    };
    // The squares load on their own, so the opening waits only for the three panel pictures below.
    for (const auto& square : _effectSquares)
        load(square, "Hisi_E").Forget();
    for (const auto& square : _effectSquaresBold)
        load(square, "Hisi_F").Forget();
    return WhenAll(load(_panelBase, "Slot_Base"), load(_panelReelBack, "Slot_Body_Base"),
                   load(_panelAuto, "Slot_AutoFrame"));
}

Task<> EventSlotMachinePresenter::CloseAsync() {
    SoundPlayer::BGM().SetVolume(1); // screens without music of their own would keep the quieter one
    return FadeModuleBase::CloseAsync();
}

// ---- buttons

void EventSlotMachinePresenter::BindButtons() {
    AddSE(_backButton->OnClick(), OutgameSE::PrevButton).Subscribe(&BackButtonModule::CheckAndBack);
    AddSE(_rewardInfoButton->OnClick()).Subscribe([] { ShowPopupAsync<SlotRewardListPopup>().Forget(); });
    AndroidBackKey::RegisterCallback([this] { return PressBackKey(); },
                                     [screen = Ptr<EventSlotMachinePresenter>(*this)] { return !screen; });
}

// The run is checked before the blocker, because the blocker is on during spins and would
// otherwise keep the key from stopping them. The first press only ends the run; leaving takes
// another press once the blocker is off.
bool EventSlotMachinePresenter::PressBackKey() {
    if (_view->IsAuto.Value()) {
        SoundPlayer::SE().Play(OutgameSE::OK);
        _view->IsAuto.SetValue(false);
        return true;
    }
    return !_blocker->IsActive() && AndroidBackKey::TryClick(*_backButton);
}

void EventSlotMachinePresenter::SetBlocker(bool enabled) { _blocker->SetActive(enabled); }

// ---- spins

Task<> EventSlotMachinePresenter::PlayAsync() {
    // SpinAsync has released the blocker by the time it returns, so the notice opens on a screen
    // that takes taps again.
    co_await SpinAsync(false);
    co_await NotifyBonusTimeAsync();
}

Task<> EventSlotMachinePresenter::PlayAutomaticallyAsync() {
    auto run = SlotAutoSaveData::Load();
    run.BeginRun(_master->Id, _view->Multiplier());
    _autoView->Show(run);
    ScreenSleep::SetAllowed(false);
    {
        // Runs however the block is left, and before the result is shown. Sleep is allowed again
        // even if the screen is gone, since that setting outlives it. IsAuto may still be true
        // after a failed spin, and the next back press would then be spent on stopping a run that
        // is over.
        const Disposing end = Disposable([screen = Ptr<EventSlotMachinePresenter>(*this)] {
            ScreenSleep::SetAllowed(true);
            if (!screen)
                return;
            screen->_view->IsAuto.SetValue(false);
            screen->_autoView->gameObject().SetActive(false);
        });
        // After a failed spin, the player still sees what the others have won.
        co_await TryAsync(*this, [this] { return SpinRepeatedlyAsync(); });
    }
    co_await ShowResultAndResetAsync(_master->Id);
    co_await NotifyBonusTimeAsync();
}

// IsAuto is read only between spins, so a stop lets the present spin finish. Besides the player,
// Render ends the run when the next spin can't be paid, and SpinAsync ends it when bonus time
// begins.
Task<> EventSlotMachinePresenter::SpinRepeatedlyAsync() {
    while (_view->IsAuto.Value()) {
        co_await SpinAsync(true);
        // Apply has added this spin to the saved run, so it is loaded again for the panel.
        _autoView->Render(SlotAutoSaveData::Load());
        if (!IsValidTerm(*_master, DateTimeHelper::Now()))
            _view->IsAuto.SetValue(false);
    }
}

Task<> EventSlotMachinePresenter::SpinAsync(bool isAuto) {
    SetBlocker(true);
    const Disposing unblock = Disposable([screen = Ptr<EventSlotMachinePresenter>(*this)] {
        if (screen)
            screen->SetBlocker(false);
    });
    // Both are read before the request: Apply overwrites the count, and the chance time view needs
    // the old one to play the change.
    const int multiplier = _view->Multiplier(), chanceTimeBefore = _slotData->ChanceTimeCount;
    const SlotResult result =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventSlotService>().PlaySlotAsync(_master->Id, multiplier));
    // Stored before anything is animated, so the counts, the stocks and the saved run are right
    // even if the player never sees the end of the spin.
    Apply(result, multiplier, isAuto);
    const auto reward = SlotRewardMaster::Get(result.SlotRewardId);
    const auto effect = SlotEffectMaster::GetOrDefault(result.SlotEffectId);

    // The player has paid, so the prize appears whatever fails before.
    if (effect)
        co_await TryAsync(*this, [=, this] { return _reelView->PlayAsync(reward, effect); });
    if (result.SlotBonusTime) // not earlier, because it gives the jackpot away
        _bonusTimeView->StartTimer(result.SlotBonusTime->EndDate);
    // A popup for each spin would hold up an automatic run, whose prizes are collected in the save
    // instead.
    if (!isAuto)
        co_await ShowPrizeAsync(reward, multiplier);
    co_await _chanceTimeView->PlayAsync(chanceTimeBefore, result.ChanceTimeCount);
    // Apply has left the gauge alone, so its change is played here, after the prize.
    co_await _view->RenderGauge(true);
    // Ends the run so that PlayAutomaticallyAsync gets to the notice. The flag stays set until
    // NotifyBonusTimeAsync clears it.
    if (_isBonusTimeNew)
        _view->IsAuto.SetValue(false);
    MissionCompletedModule::NotifyRefType(AchievementNotifyType::Slot);
}

void EventSlotMachinePresenter::Apply(const SlotResult& result, int multiplier, bool isAuto) {
    const int chanceTimeBefore = std::exchange(_slotData->ChanceTimeCount, result.ChanceTimeCount);
    _slotData->SlotPlayCounts = result.SlotPlayCounts;
    // The view reads the count of the present bet with `at`, so there must be one for each
    // multiplier even if the answer is shorter.
    _slotData->SlotPlayCounts.resize(EventSlotData::SelectableMultipliers.size());
    Player::UpdateStocks(result.Stocks);
    if (result.SlotBonusTime) {
        const DateTime before = _slotData->SlotBonusTime ? _slotData->SlotBonusTime->EndDate : DateTime();
        // If the end was 12:00 and stays 12:00, nothing is new; if it moves to 12:30, the player
        // is to be told. `|=` keeps a notice that an earlier spin has left open.
        _isBonusTimeNew |= before < result.SlotBonusTime->EndDate;
        _slotData->SlotBonusTime = result.SlotBonusTime;
        SlotAutoSaveData::Load().SetBonusTime(*result.SlotBonusTime);
    }
    if (chanceTimeBefore < result.ChanceTimeCount) // it is locked, also when the player comes back to this screen
        _slotData->SelectedToggleIndexInChanceTime = _view->BetIndex();
    if (isAuto) {
        auto run = SlotAutoSaveData::Load();
        run.RewardIds.push_back(result.SlotRewardId);
        // Counts how often chance time was won, not its spins: a rise from 0 to 10 adds 1.
        run.ChanceCount += chanceTimeBefore < result.ChanceTimeCount;
        run.Save();
    }
    // Comes after the stocks and counts are updated, because it decides from them whether another
    // spin can be paid, and turns IsAuto off if not.
    _view->Render(false);
    _chanceTimeView->Render(result.ChanceTimeCount, multiplier);
}

// Only shows the prize, as Apply has already updated the stocks. An amount of 5 at multiplier 3
// appears as 15. Effects other than the jackpot and the win share the third title.
Task<> EventSlotMachinePresenter::ShowPrizeAsync(SlotRewardMaster::Row reward, int multiplier) {
    const Text title = reward->EffectId == SlotOutcome::Jackpot ? Text::SlotResult1
                       : reward->EffectId == SlotOutcome::Win   ? Text::SlotResult2
                                                                : Text::SlotResult3;
    const std::vector<Reward> prize = {{RewardCategory::Stock, reward->StockId, reward->Amount * multiplier}};
    return RewardListPopup::ShowAsync(title, "", prize,
                                      [](RewardListPopup& popup) { popup.SetClosesByTapOutside(true); });
}

Task<> EventSlotMachinePresenter::NotifyBonusTimeAsync() {
    // The flag is cleared before the popup is awaited, so a second call in the meantime doesn't
    // announce the same bonus time again.
    if (std::exchange(_isBonusTimeNew, false))
        co_await ShowPopupAsync<SlotBonusStartNoticePopup>(_master);
}

} // namespace Zav

COMPONENT(Zav::EventSlotMachinePresenter)
COMPONENT(Zav::EventSlotMachineDebugStarter)
