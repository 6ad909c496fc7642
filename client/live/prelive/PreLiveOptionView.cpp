/*
 * Runs the option sheet: it fills the controls from the current Option, writes most changes
 * straight back to it, and reports the player's decision. InitializeAsync attaches the listeners
 * once, while ShowAsync can run repeatedly, each time refreshing the controls, starting the
 * preview and waiting for OK or Cancel. The same click also reaches the listeners, which save or
 * discard the option and hide the sheet. Hiding ends in deactivation, and OnDisable then stops the
 * preview. The output device is the exception: it lives only in the two toggles.
 */
#include "client/live/prelive/PreLiveOptionView.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/OrGoWithout.h"
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/options/OptionPopup.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Rounding.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/layout/Layout.h"

COMPONENT(Zav::PreLiveOptionView)

namespace Zav {
namespace {

Task<Ptr<ClubBackgroundModule>> SetUpClubAsync() {
    const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await club->SetAsync({}, nullptr);
    co_return club;
}

/// Null if the club cannot be loaded: the options can be chosen without it.
Task<Ptr<ClubBackgroundModule>> LoadClubAsync() {
    return OrGoWithoutAsync(SetUpClubAsync(), "the club behind the options");
}

} // namespace

Task<> PreLiveOptionView::InitializeAsync(std::shared_ptr<const LiveStartInfo> liveStartInfo) {
    _laneViewRate->Initialize(1);
    _noteSpeed->Initialize(Option::DefaultNoteSpeed);
    _latency->Initialize(0);
    _tapTiming->Initialize(0);
    // Runs before Listen, so the first values arrive while no listener is attached yet.
    SetOptionValue();

    const bool canRandomize = liveStartInfo->IsAvailableLaneRandomize();
    _randomUnavailableMask->SetActive(!canRandomize);
    _randomToggle->SetInteractable(canRandomize);
    const bool isTutorial = TutorialManager::IsTutorialInProgress();
    // In the tutorial neither the full options nor Cancel can be tapped, which leaves OK as the
    // way on.
    _tutorialLock->SetActive(isTutorial);
    _liveOptionButton->SetInteractable(!isTutorial);
    _cancelButton->SetInteractable(!isTutorial);
    Listen();

    LoadClubAsync().Forget(); // early, but the screen opens without it, because the sheet is still hidden
    return Done();
}

void PreLiveOptionView::SetOptionValue() {
    const Option option = Option::Current();
    _laneViewRate->SetValue(option.LaneViewRate);
    _noteSpeed->SetValue(option.NoteSpeed);
    // ToShownDelay and the ToMilliseconds in Listen have to stay inverse to each other, or a delay
    // would change by being shown and stored again.
    _latency->SetValue(ToShownDelay(option.Latency));
    _tapTiming->SetValue(ToShownDelay(option.TapTiming));
    // Set silently, because the listeners of these toggles play sounds, and the one for random
    // lanes may even open a popup.
    _skipToggle->SetOnSilently(option.IsSkipPreLiveOption);
    _mirrorToggle->SetOnSilently(option.Mirror);
    _randomToggle->SetOnSilently(option.LaneRandomize);
    // The index follows the order of the list: 0 is the built-in speaker, 1 is Bluetooth.
    ResetToggles({_builtInSpeakerToggle, _bluetoothToggle}, option.IsWirelessOutput() ? 1 : 0);
}

void PreLiveOptionView::Listen() {
    _laneViewRate->OnChanged().Subscribe([this](float value) {
        Option::Current().LaneViewRate = value;
        UpdatePreview();
    });
    _noteSpeed->OnChanged().Subscribe([this](float value) {
        Option::Current().NoteSpeed = value;
        UpdatePreview();
    });
    _latency->OnChanged().Subscribe([](float value) { Option::Current().Latency = ToMilliseconds(value); });
    _tapTiming->OnChanged().Subscribe([](float value) { Option::Current().TapTiming = ToMilliseconds(value); });
    _skipToggle->OnChanged().Subscribe([](bool isOn) {
        Option::Current().IsSkipPreLiveOption = isOn;
        // Played by hand instead of through AddSE, since the sound depends on the new state.
        SoundPlayer::SE().Play(isOn ? OutgameSE::OK : OutgameSE::Cancel);
    });
    AddSE(_mirrorToggle->OnChanged()).Subscribe([](bool isOn) { Option::Current().Mirror = isOn; });
    AddSE(_randomToggle->OnChanged()).Subscribe([this](bool isOn) { SetRandomAsync(isOn).Forget(); });
    // Subscribes only for the toggles' sound.
    OnSelectChanged({_builtInSpeakerToggle, _bluetoothToggle}).Subscribe([] {});

    AddSE(_laneViewRateInfoButton->OnClick()).Subscribe([] {
        Popup(DefinedGameTextType::Help)
            .ShowOkPopupAsync(DefinedGameTextType::OptionLaneViewRateDescription, DefinedGameTextType::Close)
            .Forget();
    });
    AddSE(_liveOptionButton->OnClick()).Subscribe([this] { ShowAllOptionsAsync().Forget(); });
    AddSE(_cancelButton->OnClick(), OutgameSE::Cancel).Subscribe([this] {
        Option::Discard();
        Hide();
    });
    AddSE(_okButton->OnClick()).Subscribe([this] {
        Hide();
        Option::Current().Save();
    });
}

Task<bool> PreLiveOptionView::ShowAsync() {
    // Leaves before _wasShown is set, so a player who skips the sheet from the start gets Auto as
    // the output device.
    if (Option::Current().IsSkipPreLiveOption)
        co_return true;
    _wasShown = true;
    SoundPlayer::SE().Play(OutgameSE::OK);
    // The options may have been changed elsewhere since the last time, for example in the popup
    // that PreLiveModule opens.
    SetOptionValue();
    // A fade still running from the last Hide would otherwise deactivate the sheet just after it
    // is shown again.
    _leaving.Complete(); // which hides it, and ends the preview before
    // The result is ignored on purpose: without a club the sheet still opens, only without a
    // preview.
    co_await StartCheckLiveAsync();
    gameObject().SetActive(true);
    _canvasGroup->SetBlocksHits(true);
    Layout::Rebuild(transform()); // so that the next touch hits the final layout
    AndroidBackKey::RegisterClickCallbackWhileShown(_cancelButton);
    // Only a click on one of the two buttons or the destruction of the view ends this wait;
    // calling Hide does not.
    co_return co_await Merge(OnClickOkButton().Select([](Unit) { return true; }),
                             OnClickCancelButton().Select([](Unit) { return false; }))
        .First(DestroyToken());
}

void PreLiveOptionView::Hide() {
    constexpr float Seconds = 0.16f;
    // A second call during the fade is ignored, so the fade is not restarted.
    if (!gameObject().IsActive() || _leaving.IsPlaying())
        return;
    // Stops a second tap from hitting a button during the 0.16 seconds of the fade.
    _canvasGroup->SetBlocksHits(false);
    _leaving = FadeTo(*_canvasGroup, 0, Seconds).OnComplete([this] { gameObject().SetActive(false); });
}

SoundOutputDeviceType PreLiveOptionView::GetSoundOutputDeviceType() const {
    if (!_wasShown)
        return SoundOutputDeviceType::Auto;
    // Read from the toggle, because no listener stores this choice in Option.
    return _bluetoothToggle->IsOn() ? SoundOutputDeviceType::BluetoothDevice : SoundOutputDeviceType::BuiltinSpeaker;
}

Task<> PreLiveOptionView::SetRandomAsync(bool isOn) {
    if (isOn && !Option::Current().EnableNearestLaneEvaluation &&
        co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::OptionRandomRecommendDescription,
                                                DefinedGameTextType::Cancel, DefinedGameTextType::EnableConfigure))
        Option::Current().EnableNearestLaneEvaluation = true;
    // Reached with either answer: Cancel declines only the recommended setting, not the random
    // lanes.
    Option::Current().LaneRandomize = isOn;
}

Task<> PreLiveOptionView::ShowAllOptionsAsync() {
    auto popup = co_await PopupCreator::CreateAsync<OptionPopup>();
    // Runs when the popup applies its options. The device is remembered from the popup's creation,
    // to tell whether the player changed it there.
    popup->OnApplyOption = [view = Ptr<PreLiveOptionView>(this),
                            output = Option::Current().OutputDevice](const Option& option) {
        if (!view)
            return;
        // Has to be read before SetOptionValue, which overwrites the toggles. Example: the option
        // says speaker, the player picked Bluetooth here and then changed only the note speed in
        // the popup. The refresh selects the speaker, and since the device is unchanged, the saved
        // true selects index 1, Bluetooth, again.
        const bool wasWireless = view->_bluetoothToggle->IsOn();
        view->SetOptionValue();
        if (option.OutputDevice == output)
            ResetTogglesWithoutNotify({view->_builtInSpeakerToggle, view->_bluetoothToggle}, wasWireless);
        view->UpdatePreview();
    };
    // Discarding in that popup must keep the unsaved changes made here.
    popup->OnDiscardOption = [before = Option::Current()](const Option&) { Option::Current() = before; };
    co_await popup->ShowAsync(_bluetoothToggle->IsOn() ? LiveOptionTab::Bluetooth : LiveOptionTab::Ingame);
}

// ---- the preview

Task<bool> PreLiveOptionView::StartCheckLiveAsync() {
    // Blocks input until this coroutine is finished, so nothing can be tapped while the club
    // loads.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    _backgroundModule = co_await LoadClubAsync();
    if (!_backgroundModule)
        co_return false;
    // Set before the wait, so that EndCheckLive also takes effect while the preview is still
    // starting.
    _isPreviewing = true;
    co_await _backgroundModule->StartCheckLiveAsync(_clubImage, true);
    co_return true;
}

void PreLiveOptionView::UpdatePreview() {
    if (_backgroundModule)
        _backgroundModule->UpdateCheckLiveOption();
}

void PreLiveOptionView::EndCheckLive() {
    // Clearing the flag in the same step makes repeated calls harmless: closing the panel and
    // OnDisable may both get here, but the club is told only once.
    if (std::exchange(_isPreviewing, false) && _backgroundModule)
        _backgroundModule->EndCheckLive();
}

} // namespace Zav
