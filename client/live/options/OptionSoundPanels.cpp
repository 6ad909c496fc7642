/*
 * Connects the speaker panel and the Bluetooth panel to `Option`, and leads from either one to the
 * list of sound presets. Both take the cue sheet for their test sound from the player's tap sound.
 * Their preset buttons share one routine, which settles the popup's pending changes before it
 * closes the popup and opens the list.
 */
#include "client/live/options/OptionSoundPanels.h"

#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/live/options/MultiTabOptionPopup.h"
#include "client/live/options/se/LiveSEPresetListPopup.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/LiveSEMaster.h"

COMPONENT(Zav::OptionLiveSoundPanel)
COMPONENT(Zav::OptionLiveBluetoothPanel)

namespace Zav {
namespace {

/// The cue sheet of the player's tap sound; empty when there is none.
std::string GetTapSheetName() {
    // Works on a copy, so whatever the validation changes stays out of the player's data.
    auto sounds = Player::Data()->LiveSEs;
    Player::ValidateAvailableLivSEs(sounds);
    const auto tap = sounds.find(LiveSECategory::Tap1);
    return tap == sounds.end() ? "" : LiveSEMaster::GetAcbPath(tap->second);
}

Task<> MoveToPresetListAsync(Ptr<MultiTabOptionPopup> options) {
    // Applied before the comparison, so that `IsChangeSettingValue` judges what the panels hold
    // now.
    options->Apply();
    if (!options->IsChangeSettingValue())
        options->Discard(); // restores the volume that the Bluetooth panel may have changed for a test
    else if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::IsApplySESetting, DefinedGameTextType::Cancel,
                                                     DefinedGameTextType::ApplyAndMove))
        options->StoreAsync().Forget();
    else
        co_return;
    // Reached when nothing had changed or the player agreed to store. After a cancel the popup
    // stays open and the list does not appear.
    options->HideAsync().Forget();
    co_await ShowPopupAsync<LiveSEPresetListPopup>();
}

// The popup is looked up at the click, among the button's parents, so the panels need no pointer
// to it.
void BindPresetButton(Button& button) {
    AddSE(button.OnClick()).Subscribe([button = Ptr<Button>(button)] {
        MoveToPresetListAsync(button->GetComponentInParent<MultiTabOptionPopup>()).Forget();
    });
}

} // namespace

Task<> OptionLiveSoundPanel::InitializeAsync() {
    _liveSeVolumeSlider->UpdateCue(GetTapSheetName());
    Bind(_sliderEffectToggles, &Option::SoundEffectType);
    Bind(_stereoToggles, &Option::IsStereo);
    SetInfoButton(*_sliderEffectInfoButton, DefinedGameTextType::OptionSliderEffectDescription);
    BindPresetButton(*_seSettingButton);
    UpdateData(false);
    return Done();
}

void OptionLiveSoundPanel::UpdateData(bool doNotify) {
    BoundOptionPanel::UpdateData(doNotify);
    // The volume items are not among this panel's bindings, so the base call does not reach them.
    for (const auto& volume : GetComponentsInChildren<OptionVolumeItem>(true))
        volume->UpdateData();
}

Task<> OptionLiveBluetoothPanel::InitializeAsync() {
    Bind(_outputDevice, &Option::OutputDevice);
    Bind(_stereoToggles, &Option::BluetoothIsStereo);
    Bind(_musicSoundEffectTypeToggles, &Option::BluetoothSliderSoundEffectType);
    BindDelay(_latencySpinner, &Option::BluetoothLatency);
    BindDelay(_tapTimingOffsetSpinner, &Option::BluetoothTapTimingOffset);
    BindAdjustButton(*_autoAdjustButton, _latencySpinner);
    BindVolume();
    SetInfoButton(*_sliderEffectInfoButton, DefinedGameTextType::OptionSliderEffectDescription);
    SetInfoButton(*_latencyInfoButton, DefinedGameTextType::OptionLatencyDescription);
    SetInfoButton(*_tapTimingInfoButton, DefinedGameTextType::OptionTapTimingDescription);
    BindPresetButton(*_seSettingButton);
    UpdateData(false);
    return Done();
}

void OptionLiveBluetoothPanel::BindVolume() {
    BindVolumeSlider(*_seVolSlider, _seVolLabel, _seVolResetButton);
    Bind([this](const Option& option, bool) { _seVolSlider->SetValue(option.BluetoothLiveSoundEffectVolume); },
         [this](Option& option) { option.BluetoothLiveSoundEffectVolume = _seVolSlider->Value(); });
    // Runs on release, not while dragging. The mixer is changed directly for the test, and the
    // record gets the volume separately, through the function bound above.
    _seVolSlider->OnRelease().Subscribe([this](float volume) {
        // Stops the previous test first, so that two quick releases do not overlap, even if no new
        // sound can start.
        _oneShotSoundPlayer.Stop();
        Mixer::Main().SetCategoryVolume(int(SoundVolumeCategory::InGameSoundEffect), volume);
        const std::string sheet = GetTapSheetName();
        // The empty check keeps a missing sheet away from `GetOrAddAcb`. Without a sheet or a
        // usable cue, the volume still changes but no test is heard.
        if (!sheet.empty() &&
            _oneShotSoundPlayer.SetCue(Zarodor::Sound::CriUtility::GetOrAddAcb(sheet, 0), LiveSoundTestCueName))
            _oneShotSoundPlayer.Start();
    });
}

} // namespace Zav
