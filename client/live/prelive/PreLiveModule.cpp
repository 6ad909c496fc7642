/*
 * Sets up the panel for one live, links its controls to each other and decides whether the live
 * may start. InitializeAsync reduces the mode to a few flags, and most later methods branch on
 * these, so it has to run before the panel opens. Automatic play is kept in the shared
 * AssistOption and the series of repeated lives in AutoLoopLiveStatus; the listeners added here
 * carry changes between them and the toggles. ConfirmStartAsync comes last: it holds the amount to
 * spend still while it asks about missing voltage, then answers with a bool.
 */
#include "client/live/prelive/PreLiveModule.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/prelive/PreLiveTips.h"
#include "client/live/prelive/autoloop/AutoLoopLimitSaveData.h"
#include "client/live/prelive/voltage/VoltageSaveData.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/popups/VoltageShortagePopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::PreLiveModule)

namespace Zav {

// ---- setting up

Task<> PreLiveModule::InitializeAsync(PreLiveModuleInfo info, std::shared_ptr<const LiveStartInfo> liveStartInfo) {
    if (TutorialManager::IsTutorialInProgress()) {
        // During a tutorial the setting is forced either way, true for V1 and false otherwise, and
        // saved, which replaces what was stored before.
        AssistOption::Current().IsSimpleMode = TutorialManager::IsTutorialV1();
        AssistOption::Current().Save();
    }
    AutoLoopLiveStatus::Instance().Reset();
    // Covers more than event stock: a live that simply uses no voltage and a quest count as well.
    // VoltageUseCount is then 0, and the checks for automatic recovery are skipped.
    _isStockUse = !info.UseVoltage || info.StockUseInfo || info.IsQuest;
    _isRequireVoltage = info.IsGrowth || info.PlayType == SinglePlayType::Recording;
    _isMulti = liveStartInfo->IsMulti;
    _isBattle = info.IsBattle;
    // Reads two flags assigned just above, so it has to stay below them. ForceAssistOff rules a
    // series out, which LockAutoPlay relies on.
    _isAutoLoopPlayable = !info.ForceAssistOff && !info.IsLesson && !info.IsGrowth && !_isStockUse && !_isMulti;

    co_await _preLiveOptionView->InitializeAsync(liveStartInfo);
    const bool isAutoRecovery = co_await ApiClient::Create<IUserService>().GetAutoStaminaRecoverySettingsAsync();
    _voltageMultiplierSelect->AutoRecovery().SetAutoRecoveryToggleWithoutNotify(isAutoRecovery);
    if (_isStockUse)
        _voltageMultiplierSelect->InitializeNonVoltageConsumptionLive();
    else
        _voltageMultiplierSelect->Initialize(
            {.IsLesson = info.IsLesson, .IsBattle = info.IsBattle, .IsRequired = _isRequireVoltage});
    if (info.StockUseInfo)
        _eventStockSelect->Initialize(*info.StockUseInfo);
    if (_isMulti && VadozaderUtility::IsVadozaderAvailableLive(*liveStartInfo))
        co_await _vadozaderTicketViewMulti->ShowAsync(true);

    AddSE(_optionButton->OnClick()).Subscribe([this] { ShowOptionPopupAsync().Forget(); });
    // Has to come before the series is set up: the series switches _autoToggle, and the listener
    // added in here is what carries that change into AssistOption.
    InitializeAutoPlay(info.ForceAssistOff);
    _autoLoopButton->gameObject().SetActive(_isAutoLoopPlayable);
    if (_isAutoLoopPlayable)
        co_await InitializeAutoLoopAsync();
}

void PreLiveModule::InitializeAsDJSimulator() {
    AutoLoopLiveStatus::Instance().Reset();
    _voltageMultiplierSelect->Initialize({.IsDJSimulator = true});
    for (auto& button : {_optionButton, _autoButton, _autoLoopButton})
        button->gameObject().SetActive(false);
}

void PreLiveModule::InitializeAutoPlay(bool isLocked) {
    // The options can be opened from this panel, its option sheet or the menu. The listener below would clear their
    // assists.
    EveryChange(*this, [] { return AssistOption::Current().IsFullAuto; }).Subscribe([this, isLocked](bool isOn) {
        // While locked, the toggle shows off even if the option is on; the option itself keeps its
        // value.
        _autoToggle->SetOnSilently(isOn && !isLocked);
    });
    LockAutoPlay(isLocked);
    // Uses the notifying setter, unlike the listener above, because a tap has to reach OnChanged
    // and be saved.
    AddSE(_autoButton->OnClick()).Subscribe([this] { _autoToggle->SetOn(!_autoToggle->IsOn()); });
    _autoToggle->OnChanged().Subscribe([](bool isOn) {
        AssistOption& assist = AssistOption::Current();
        assist.IsFullAuto = isOn;
        assist.SetStatusCode(0);
        assist.SaveAndProcessMissionAsync().Forget();
    });
}

// Serves two callers: a mode that forces assists off, and a running series. They cannot collide,
// since a series is playable only without ForceAssistOff, so ending a series does not lift a
// forced lock.
void PreLiveModule::LockAutoPlay(bool isLocked) {
    _autoButton->SetInteractable(!isLocked);
    _autoCover->SetActive(isLocked);
}

Task<> PreLiveModule::InitializeAutoLoopAsync() {
    ReloadOnNewDay(*this); // which brings new lives
    const auto status = co_await ApiClient::Create<IAutoLoopLiveService>().GetStatusAsync();
    // AutoLoopSettingElement takes its daily maximum from this save data, so the fresh count is
    // stored before the view is initialized.
    AutoLoopLimitSaveData::Load().UpdateDailyLoopLimit(status.DailyRemainingCount(),
                                                       status.CapExtensionMonthlyResetDateTime);
    AutoLoopLiveStatus::Instance().SetExtendedDailyLimitResetDate(status.CapExtensionMonthlyResetDateTime);
    _autoLoopView->Initialize(VoltageUseCount(), IsAutoRecoveryEnabled());
    AddSE(_autoLoopButton->OnClick()).Subscribe([this] { ShowAutoLoopAsync().Forget(); });

    // A series of repeated lives requires automatic play.
    _autoLoopToggle->OnChanged().Subscribe([this](bool isOn) {
        // Works in both directions: ending the series also switches automatic play off. The lock
        // keeps the player from switching it off by its own button in the middle of a series.
        _autoToggle->SetOn(isOn);
        LockAutoPlay(isOn);
        _voltageMultiplierSelect->SetAutoLoopStartImage(isOn);
        _voltageMultiplierSelect->HideSelectView();
        _voltageMultiplierSelect->UpdateView();
    });
    // The view decides and the toggle follows, which in turn runs the listener above.
    _autoLoopView->IsAutoLoopEnabled().Subscribe([this](bool isOn) { _autoLoopToggle->SetOn(isOn); });
    // The options can switch automatic play off. That counts once their popup is closed, because Cancel reverts it.
    EveryChange(*this, [] {
        // False only when automatic play is off and no popup is open. If the player switches it
        // off in the options, the open popup keeps this true; Cancel restores the option and
        // nothing happens, while OK leaves it off, so closing the popup gives false and ends the
        // series.
        return AssistOption::Current().IsFullAuto || PopupRoot::AnyPopup();
    }).Subscribe([this](bool canRepeat) {
        if (!canRepeat)
            _autoLoopView->DisableAutoLoop();
    });

    // The available voltage limits the number of lives, which determines the total on the start button.
    OnChangeVoltageUseCount().Subscribe([this](int count) { _autoLoopView->SetSpinnerMax(count); });
    _autoLoopView->OnChangeAutoLoopCount().Subscribe([this] { _voltageMultiplierSelect->UpdateView(); });

    // Both windows have a switch for automatic recovery, so the two are kept in sync.
    const Ptr<AutoRecoverySwitch> first = _voltageMultiplierSelect->AutoRecovery();
    const Ptr<AutoRecoverySwitch> second = _autoLoopView->AutoRecovery();
    // The silent setters are needed here: notifying ones would feed each change back into this
    // merged stream.
    Merge(first->OnAutoRecoveryToggleChanged(), second->OnAutoRecoveryToggleChanged()).Subscribe([=, this](bool isOn) {
        first->SetAutoRecoveryToggleWithoutNotify(isOn);
        second->SetAutoRecoveryToggleWithoutNotify(isOn);
        _voltageMultiplierSelect->UpdateView();
        _autoLoopView->SetSpinnerMax(VoltageUseCount());
    });
    _voltageMultiplierSelect->OnAutoRecoveryChecked().Subscribe([=, this](bool canRecover) {
        second->SetAutoRecoveryToggleGreyOut(!canRecover);
        _autoLoopView->SetSpinnerMax(VoltageUseCount()); // without items, the same price allows fewer lives
    });
}

// ---- opening and closing

Task<> PreLiveModule::OpenAsync() {
    co_await FadeModuleBase::OpenAsync();
    // Kept in a local until the coroutine ends, so it is still alive while the popup of
    // NotifyExpiredLimitAsync waits for the player.
    const auto unblocked = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    if (!_isStockUse)
        co_await _voltageMultiplierSelect->CheckEnableAutoRecovery(true);
    if (_isAutoLoopPlayable)
        co_await NotifyExpiredLimitAsync();
}

// Tells the player once that the raised limit has ended. The saved flag holds the state of the
// last opening: true before and not extended now asks, then false is stored whatever the answer,
// so the next opening stays quiet. It relies on the reset date that InitializeAutoLoopAsync has
// set.
Task<> PreLiveModule::NotifyExpiredLimitAsync() {
    const bool isExtended = AutoLoopLiveStatus::Instance().IsExtendedDailyLimit();
    if (!isExtended && AutoLoopLimitSaveData::Load().WasLimitExtendedBefore() &&
        co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::ReleaseAutoLoopLimitExpired,
                                                DefinedGameTextType::Cancel, DefinedGameTextType::OK))
        _autoLoopView->Show(VoltageUseCount(), false);
    AutoLoopLimitSaveData::Load().UpdateLimitExtendedStatus(isExtended);
}

Task<> PreLiveModule::CloseAsync() {
    // Ends the preview before the fade starts, rather than when the sheet is deactivated. Without
    // a running preview it does nothing.
    EndCheckLive();
    _autoLoopView->Hide();
    return FadeModuleBase::CloseAsync();
}

void PreLiveModule::Disable() {
    _startButton->SetInteractable(false);
    _preLiveOptionView->Hide();
    _vadozaderTicketViewMulti->DisableButtons();
    SetNotUseVoltage();
}

// Has to undo each lock of Disable, including the two that come from SetNotUseVoltage. The hidden
// option sheet is not brought back.
void PreLiveModule::Enable() {
    _startButton->SetInteractable(true);
    _vadozaderTicketViewMulti->EnableButtons();
    _optionButton->SetInteractable(true);
    _voltageMultiplierSelect->Enable();
}

void PreLiveModule::DisableAutoLoop() {
    // The view is initialized only for modes that allow a series.
    if (_isAutoLoopPlayable)
        _autoLoopView->DisableAutoLoop();
}

void PreLiveModule::SetNotUseVoltage() {
    _optionButton->SetInteractable(false);
    _voltageMultiplierSelect->Disable();
}

// ---- windows

Task<> PreLiveModule::ShowAutoLoopAsync() {
    co_await PreLiveTips::ShowAutoLoopTipsAsync(true);
    _autoLoopView->Show(VoltageUseCount(), true);
}

Task<> PreLiveModule::ShowOptionPopupAsync() { co_await ShowPopupAsync<OptionPopup>(); }

Task<bool> PreLiveModule::ShowPreLiveOptionAsync() {
    _voltageMultiplierSelect->HideSelectView();
    // Read before the sheet opens, because its skip toggle changes this same option. A player who
    // ticks it there has still heard the OK button, so the start sound must stay silent.
    _isStartHeard = !Option::Current().IsSkipPreLiveOption;
    return _preLiveOptionView->ShowAsync();
}

// ---- the start

Task<bool> PreLiveModule::ConfirmStartAsync() {
    _voltageMultiplierSelect->UpdateView();
    _voltageMultiplierSelect->KeepUseCount(true); // the player agrees to what the questions say
    // Releases the amount on every way out, including the early returns. It captures the view
    // instead of the module and tests it, as the view may be gone once a popup has been answered.
    const Disposing end = Disposable([view = _voltageMultiplierSelect] {
        if (view)
            view->KeepUseCount(false);
    });
    const bool isFree = VoltageUseCount() == 0 && BoostUseCount() == 0;
    // Something is to be spent, but there is no voltage at all and automatic recovery will not
    // supply it.
    const bool isEmpty = VoltageUseCount() != 0 && GetVoltage() == 0 && !IsAutoRecoveryEnabled();
    if ((isFree || isEmpty) && !_isMulti)
        PlayStartSound();
    // The popup offers a rehearsal only where voltage is not mandatory. Choosing it continues
    // below; any other result ends this attempt.
    if (isEmpty && !co_await RecoverAsync(!_isRequireVoltage))
        co_return false;

    // Read again instead of reusing the value from above, since a rehearsal may have changed it.
    const int count = VoltageUseCount();
    // With a request of 3, a count of 2 is short. A count of 0 is short only during a series, so a
    // single live without voltage starts without this question.
    const bool isShort =
        count < _voltageMultiplierSelect->Request() && (count != 0 || AutoLoopLiveStatus::Instance().IsEnabled);
    if (!isShort || VoltageShortageConfirmSaveData::Load().IsSkipVoltageShortageConfirm())
        co_return true;
    // In a battle the first multiple is free, so a count of 2 is shown as 3.
    const auto answer = co_await VoltageShortagePopup::ShowAsync(count, _isBattle ? count + 1 : count, [](bool isSkip) {
        VoltageShortageConfirmSaveData::Load().SaveSkipVoltageShortageConfirm(isSkip);
    });
    if (answer.isRecover)
        co_return co_await RecoverAsync(false);
    co_return answer.isPlayCurrentVoltage;
}

void PreLiveModule::PlayStartSound() const {
    if (!_isStartHeard)
        SoundPlayer::SE().Play(OutgameSE::OK);
}

// Returns true only for a rehearsal. After a recovery it returns false, so the player has to press
// start again, now with the updated voltage.
Task<bool> PreLiveModule::RecoverAsync(bool showRehearsalButton) {
    if (co_await StatusHeaderModule::ShowVoltageRecoveryPopupAsync(showRehearsalButton) ==
        StaminaRecoveryChoices::Rehearsal) {
        _voltageMultiplierSelect->Rehearse();
        co_return true;
    }
    // Released before the update, so that the amount can follow the restored voltage; the caller's
    // guard would do it only afterwards.
    _voltageMultiplierSelect->KeepUseCount(false);
    co_await UpdateRecovery();
    co_return false;
}

Task<> PreLiveModule::UpdateRecovery() {
    if (!_isStockUse)
        co_await _voltageMultiplierSelect->CheckEnableAutoRecovery(false);
}

} // namespace Zav
