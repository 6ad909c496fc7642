/*
 * Defines the panels for play settings, live display and judgement display, and the component that
 * swaps panel objects between simple and manual mode. The panels hold pointers to widgets, while
 * the option values stay in `Option` and travel through the bindings made in `InitializeAsync`.
 * The in-game panel also remembers an output device, which decides what its delay spinners edit.
 * The display panel reaches across to one toggle of the in-game panel.
 */
#pragma once
#include "client/live/options/OptionPanelBase.h"

namespace Zav {

/// Options for lanes, notes and judgement, with the delays of one sound output.
class OptionInGamePanel : public TwinOptionPanel {
  public:
    // Texts shown in the section header, not identifiers. Both share their names with enumerators
    // of `SoundOutputDeviceType`, so inside this class the unqualified name means the text and the
    // enumerator needs its qualifier.
    static constexpr const char* BuiltinSpeaker = "Judgment Adjustment [Speaker Setting: Normal]";
    static constexpr const char* BluetoothDevice = "Judgment Adjustment [Speaker Setting: Bluetooth]";

    /// Selects the output device whose delays are edited. Call before `InitializeAsync`; throws for `Auto`.
    void SetSoundOutputDeviceType(SoundOutputDeviceType value);
    Task<> InitializeAsync() override;

    // The two names in `optional(...)` are the ones that the code tests for null before use. The
    // others are used without a test, so they have to be assigned.
    MORE_FIELDS(TwinOptionPanel, _laneViewRateInfoButton, _laneViewRate, _laneSize, _laneLift, _laneAlpha,
                _laneLineAlpha, _noteSpeed, _noteSize, _longLineAlpha, _preBackColorInfoButton, _preBackColor,
                _autoColorInfoButton, _autoColor, _latencyInfoButton, _latency, _autoAdjustButton, _tapTimingInfoButton,
                _tapTiming, _evaluationTypeInfoButton, _evaluationTypeToggles, _evaluationRange, _evaluationHeight,
                _scratchSensitivity, _evaluationSectionHeaderLabel, _mvBrightness,
                optional(_scratchDirectionOptionView), optional(_enableNearestLaneEvaluationToggle))

  private:
    void BindLanesAndNotes();
    // Of the two binding steps, this is the one that depends on `_soundOutputDeviceType`.
    void BindJudgement();

    // `_latency` and `_tapTiming` are bound with `BindDelay`, the rest with plain `Bind`.
    Ptr<OptionSpinnerItem> _laneViewRate, _laneSize, _laneLift, _laneAlpha, _laneLineAlpha, _noteSpeed, _noteSize,
        _longLineAlpha, _preBackColor, _autoColor, _latency, _tapTiming, _evaluationRange, _evaluationHeight,
        _scratchSensitivity, _mvBrightness;
    Ptr<Button> _laneViewRateInfoButton, _preBackColorInfoButton, _autoColorInfoButton, _latencyInfoButton,
        _tapTimingInfoButton, _evaluationTypeInfoButton, _autoAdjustButton;
    Ptr<OptionChoice> _evaluationTypeToggles;
    Ptr<Label> _evaluationSectionHeaderLabel;
    Ptr<ScratchDirectionOptionView> _scratchDirectionOptionView;
    Ptr<Toggle> _enableNearestLaneEvaluationToggle;
    // If the setter is not called, this default binds the delays of the built-in speaker, and the
    // header label keeps whatever text it already had.
    SoundOutputDeviceType _soundOutputDeviceType = SoundOutputDeviceType::BuiltinSpeaker;
};

/// Options for what a live shows, and for its resolution and frame rate.
class OptionLiveDisplayPanel : public TwinOptionPanel {
  public:
    Task<> InitializeAsync() override;

    MORE_FIELDS(TwinOptionPanel, _mirror, _mirrorInfoButton, _randomToggle, _randomInfoButton,
                _pressLiveOptionButtonTypeInfoButton, _doubleLineOption, _barLine, _doubleLine, _skillWindow,
                _skillLine, _liveBackgroundFixedDisplayOption, _effectInfoButton, _skillCutin, _comboCutin, _tapEffect,
                _clubEffect, _clubMotion, _feverEffect, _shaking, _characterDisplayInLive, _characterDisplayInResult,
                _resolutions, _frameRates, _pressLiveOptionButtonTypes, _preLiveOption,
                optional(_enableNearestEvaluation))

  private:
    void BindSwitches();
    void BindChoices();
    // Requires `_enableNearestEvaluation` to be set; the caller tests it first.
    Task<> RecommendNearestEvaluationAsync();

    // `_randomToggle` is more than a bound switch, since turning it on can open the recommendation
    // popup.
    Ptr<Toggle> _mirror, _randomToggle, _barLine, _doubleLine, _skillWindow, _skillLine, _skillCutin, _comboCutin,
        _tapEffect, _clubEffect, _clubMotion, _feverEffect, _shaking, _preLiveOption;
    Ptr<Button> _mirrorInfoButton, _randomInfoButton, _pressLiveOptionButtonTypeInfoButton, _effectInfoButton;
    Ptr<OptionChoice> _characterDisplayInLive, _characterDisplayInResult, _resolutions, _frameRates,
        _pressLiveOptionButtonTypes;
    Ptr<DoubleLineOption> _doubleLineOption;
    Ptr<LiveBackgroundFixedDisplayOption> _liveBackgroundFixedDisplayOption;
    Ptr<Toggle> _enableNearestEvaluation; ///< belongs to the in-game panel
};

/// Options for the display of judgements.
class OptionLiveJudgeDisplayPanel : public BoundOptionPanel {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_showFastSlowBorderToggles, _justPerfectViewTypeToggles, _showEvaluationBorderToggles,
           _showTechnicalScoreToggles, _decoratedComboRevertTriggerToggles, _showEvalutionCountToggles)

  private:
    Ptr<OptionChoice> _showFastSlowBorderToggles, _justPerfectViewTypeToggles, _showEvaluationBorderToggles,
        _showTechnicalScoreToggles, _decoratedComboRevertTriggerToggles, _showEvalutionCountToggles;
};

/// Shows the panels for the current mode.
class LiveOptionPanelSwitch : public Component {
  public:
    // Reads the mode afresh at each call but does not watch it. `OptionPopup` watches the mode and
    // calls this when it changes.
    void SwitchPanel();

    FIELDS(_optionInGamePanels)

  private:
    std::vector<Ptr<GameObject>> _optionInGamePanels; ///< for simple mode, then for manual mode
};

} // namespace Zav
