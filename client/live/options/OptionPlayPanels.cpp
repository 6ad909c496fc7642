/*
 * Ties the widgets of three option panels to fields of `Option`, and turns two panel objects on or
 * off by play mode. The start of each panel follows one path: controls are bound to the record,
 * then `UpdateData(false)` loads the stored values. The two larger panels finish with
 * `FollowMode`, and the display panel also listens to its random toggle to recommend a setting
 * that lives in the in-game panel. The output device has to be known before the in-game panel
 * binds its delays.
 */
#include "client/live/options/OptionPlayPanels.h"

#include "client/app/popups/Popup.h"
#include "client/data/options/AssistOption.h"

COMPONENT(Zav::OptionInGamePanel)
COMPONENT(Zav::OptionLiveDisplayPanel)
COMPONENT(Zav::OptionLiveJudgeDisplayPanel)
COMPONENT(Zav::LiveOptionPanelSwitch)

namespace Zav {

void OptionInGamePanel::SetSoundOutputDeviceType(SoundOutputDeviceType value) {
    const bool isWireless = value == SoundOutputDeviceType::BluetoothDevice;
    // The check comes before both assignments, so a rejected value leaves the stored device and
    // the header as they were.
    if (!isWireless && value != SoundOutputDeviceType::BuiltinSpeaker)
        throw Error("_soundOutputDeviceType is out of range");
    // `BindJudgement` reads this field once, while it binds. A later change would alter the header
    // but leave the spinners on the delays of the earlier device.
    _soundOutputDeviceType = value;
    _evaluationSectionHeaderLabel->SetText(isWireless ? BluetoothDevice : BuiltinSpeaker);
}

Task<> OptionInGamePanel::InitializeAsync() {
    BindLanesAndNotes();
    BindJudgement();
    UpdateData(false);
    FollowMode();
    return Done();
}

// A new lane or note setting needs its line here as well as its pointer and its entry in the field
// list of the header.
void OptionInGamePanel::BindLanesAndNotes() {
    Bind(_laneViewRate, &Option::LaneViewRate);
    Bind(_laneSize, &Option::LaneSize);
    Bind(_laneLift, &Option::LaneLift);
    Bind(_laneAlpha, &Option::LaneAlpha);
    Bind(_laneLineAlpha, &Option::LaneLineAlpha);
    Bind(_noteSpeed, &Option::NoteSpeed);
    Bind(_noteSize, &Option::NoteSize);
    Bind(_longLineAlpha, &Option::LongLineAlpha);
    Bind(_preBackColor, &Option::PreBackColor);
    Bind(_autoColor, &Option::AutoColor);
    Bind(_mvBrightness, &Option::MvBrightness);
    SetInfoButton(*_laneViewRateInfoButton, DefinedGameTextType::OptionLaneViewRateDescription);
    SetInfoButton(*_preBackColorInfoButton, DefinedGameTextType::OptionPreBackColorDescription);
    SetInfoButton(*_autoColorInfoButton, DefinedGameTextType::OptionAutoColorDescription);
}

void OptionInGamePanel::BindJudgement() {
    // The Bluetooth pair chosen here is the same pair of fields that `OptionLiveBluetoothPanel`
    // binds, so both panels edit one stored value.
    const bool isWireless = _soundOutputDeviceType == SoundOutputDeviceType::BluetoothDevice;
    // Delays are stored as whole milliseconds and shown divided by ten, so that 125 appears as
    // 12.5. That is why they have their own binding call instead of plain `Bind`.
    BindDelay(_latency, isWireless ? &Option::BluetoothLatency : &Option::Latency);
    BindDelay(_tapTiming, isWireless ? &Option::BluetoothTapTimingOffset : &Option::TapTiming);
    BindAdjustButton(*_autoAdjustButton, _latency);
    Bind(_evaluationTypeToggles, &Option::EvaluationType);
    Bind(_evaluationRange, &Option::EvaluationRange);
    Bind(_evaluationHeight, &Option::EvaluationHeight);
    Bind(_scratchSensitivity, &Option::ScratchSensitivity);
    // The view is optional, hence the check. It reads the whole record but hands back a single
    // flag, so it is bound with a pair of functions instead of a member pointer.
    if (const auto view = _scratchDirectionOptionView)
        Bind([view](const Option& option, bool notify) { view->SetFromOption(option, notify); },
             [view](Option& option) { option.RestrictionVerticalScratch = view->IsSelectedRestrictVertical(); });
    if (_enableNearestLaneEvaluationToggle)
        Bind(_enableNearestLaneEvaluationToggle, &Option::EnableNearestLaneEvaluation);
    SetInfoButton(*_latencyInfoButton, DefinedGameTextType::OptionLatencyDescription);
    SetInfoButton(*_tapTimingInfoButton, DefinedGameTextType::OptionTapTimingDescription);
    SetInfoButton(*_evaluationTypeInfoButton, DefinedGameTextType::OptionEvaluationModeDescription);
}

Task<> OptionLiveDisplayPanel::InitializeAsync() {
    SetInfoButton(*_mirrorInfoButton, DefinedGameTextType::OptionMirrorDescription);
    SetInfoButton(*_randomInfoButton, DefinedGameTextType::OptionRandomDescription);
    SetInfoButton(*_effectInfoButton, DefinedGameTextType::OptionEffectDescription);
    SetInfoButton(*_pressLiveOptionButtonTypeInfoButton,
                  DefinedGameTextType::OptionPressLiveOptionButtonTypeDescription);
    BindSwitches();
    BindChoices();
    UpdateData(false);
    FollowMode();
    // The question comes up just when random goes on while the nearest-lane toggle exists and is
    // off. The null check here is also what lets the coroutine use that pointer unchecked.
    _randomToggle->OnChanged().Subscribe([this](bool isOn) {
        if (isOn && _enableNearestEvaluation && !_enableNearestEvaluation->IsOn())
            RecommendNearestEvaluationAsync().Forget();
    });
    return Done();
}

void OptionLiveDisplayPanel::BindSwitches() {
    Bind(_mirror, &Option::Mirror);
    Bind(_randomToggle, &Option::LaneRandomize);
    Bind(_barLine, &Option::ShowBarLine);
    Bind(_doubleLine, &Option::ShowDoubleLine);
    Bind(_skillWindow, &Option::ShowSkillWindow);
    Bind(_skillLine, &Option::ShowSkillLine);
    Bind(_skillCutin, &Option::ShowSkillCutin);
    Bind(_comboCutin, &Option::ShowComboCutin);
    Bind(_tapEffect, &Option::ShowTapEffect);
    Bind(_clubEffect, &Option::ShowClubEffect);
    Bind(_clubMotion, &Option::ShowClubMotion);
    Bind(_feverEffect, &Option::ShowFeverEffect);
    Bind(_shaking, &Option::Shaking);
    Bind(_preLiveOption, &Option::IsSkipPreLiveOption, true);
}

void OptionLiveDisplayPanel::BindChoices() {
    Bind(_characterDisplayInLive, &Option::CharacterDisplayInLiveIndex);
    Bind(_characterDisplayInResult, &Option::CharacterDisplayInResultIndex);
    Bind(_resolutions, &Option::ResolutionIndex);
    Bind(_frameRates, &Option::InGameFrameRateIndex);
    Bind(_pressLiveOptionButtonTypes, &Option::InGamePressLiveOptionButtonTypeIndex);
    // One control holds two choices, so a single pair of functions moves both the colour and the
    // size index.
    Bind([this](const Option& option, bool notify) { _doubleLineOption->SetFromOptionData(option, notify); },
         [this](Option& option) {
             option.DoubleLineColorIndex = _doubleLineOption->LineColorToggles().Value();
             option.DoubleLineSizeIndex = _doubleLineOption->LineSizeToggles().Value();
         });
    const auto background = _liveBackgroundFixedDisplayOption;
    // Set up before it is bound, and so before any option data reaches it through the functions
    // below.
    background->Initialize();
    Bind([background](const Option& option, bool notify) { background->SetFromOptionData(option, notify); },
         [background](Option& option) {
             option.LiveBackgroundFixedDisplayIndex = background->FixedDisplayToggles().Value();
             option.LiveBackgroundBrightnesses = background->BackgroundBrightnesses();
         });
}

// Changes just the widget, not the record; the value is stored through the binding of the panel
// that owns the toggle. A cancel leaves the toggle off and random on.
Task<> OptionLiveDisplayPanel::RecommendNearestEvaluationAsync() {
    if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::OptionRandomRecommendDescription,
                                                DefinedGameTextType::Cancel, DefinedGameTextType::EnableConfigure))
        _enableNearestEvaluation->SetOnSilently(true);
}

// Derives from `BoundOptionPanel` and not from `TwinOptionPanel`, so there is no `FollowMode` step
// after the load.
Task<> OptionLiveJudgeDisplayPanel::InitializeAsync() {
    Bind(_showFastSlowBorderToggles, &Option::ShowFastSlowBorder);
    Bind(_justPerfectViewTypeToggles, &Option::JustPerfectViewType);
    Bind(_showEvaluationBorderToggles, &Option::ShowEvaluationBorder);
    Bind(_showTechnicalScoreToggles, &Option::ShowTechnicalScore);
    Bind(_decoratedComboRevertTriggerToggles, &Option::DecorateComboRevertTrigger);
    Bind(_showEvalutionCountToggles, &Option::ShowEvalutionCount);
    UpdateData(false);
    return Done();
}

// One of the two objects ends up active and the other inactive, because both calls use the same
// flag with opposite sense. `at` throws if the list holds fewer than two entries, and entries past
// the second are left as they are.
void LiveOptionPanelSwitch::SwitchPanel() {
    const bool isSimpleMode = AssistOption::Current().IsSimpleMode;
    _optionInGamePanels.at(0)->SetActive(isSimpleMode);
    _optionInGamePanels.at(1)->SetActive(!isSimpleMode);
}

} // namespace Zav
