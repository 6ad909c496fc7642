/*
 * Declares the sound panels for the built-in speaker and for a wireless output. Both load their
 * controls through `BoundOptionPanel`; the speaker panel adds a refresh of its volume items, and
 * the wireless panel plays a test when its volume slider is released.
 */
#pragma once
#include "client/live/options/OptionPanelBase.h"

namespace Zav {

/// Volume options for the built-in speaker.
class OptionLiveSoundPanel : public BoundOptionPanel {
  public:
    Task<> InitializeAsync() override;
    void UpdateData(bool doNotify = true) override;

    FIELDS(_liveSeVolumeSlider, _sliderEffectToggles, _sliderEffectInfoButton, _stereoToggles, _seSettingButton)

  private:
    Ptr<OptionVolumeItem> _liveSeVolumeSlider;
    Ptr<OptionChoice> _sliderEffectToggles, _stereoToggles;
    Ptr<Button> _sliderEffectInfoButton, _seSettingButton;
};

/// Options for a wireless output, and for when they apply.
class OptionLiveBluetoothPanel : public BoundOptionPanel {
  public:
    // Looked up as a cue in the player's tap sheet, so it is a key and not a text to translate.
    static constexpr const char* LiveSoundTestCueName = "Perfect";

    Task<> InitializeAsync() override;

    FIELDS(_outputDevice, _seVolSlider, optional(_seVolLabel), _seVolResetButton, _autoAdjustButton, _latencySpinner,
           _tapTimingOffsetSpinner, _latencyInfoButton, _tapTimingInfoButton, _sliderEffectInfoButton, _stereoToggles,
           _musicSoundEffectTypeToggles, _seSettingButton)

  private:
    void BindVolume();

    Ptr<Slider> _seVolSlider;
    Ptr<Label> _seVolLabel;
    Ptr<Button> _seVolResetButton, _autoAdjustButton, _latencyInfoButton, _tapTimingInfoButton, _sliderEffectInfoButton,
        _seSettingButton;
    Ptr<OptionSpinnerItem> _latencySpinner, _tapTimingOffsetSpinner;
    Ptr<OptionChoice> _outputDevice, _stereoToggles, _musicSoundEffectTypeToggles;
    // A member and not a local, so that one release of the slider can stop the sound started by
    // the one before.
    CuePlayer _oneShotSoundPlayer;
};

} // namespace Zav
