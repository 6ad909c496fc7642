#pragma once
#include "client/data/options/SoundOutputDeviceType.h"
#include "client/live/options/OptionSpinnerItem.h"
#include "engine/core/Tween.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class ClubBackgroundModule;
struct LiveStartInfo;

/// A sheet between the start button and the live, with the most used options and a preview of their effect. It changes
/// the current `Option`, which OK saves and Cancel discards.
class PreLiveOptionView : public Component {
  public:
    Task<> InitializeAsync(std::shared_ptr<const LiveStartInfo> liveStartInfo);
    /// Returns whether to start the live. Returns true at once for a player who chose to skip the sheet.
    Task<bool> ShowAsync();
    void Hide();

    /// `Auto` until the sheet was shown.
    SoundOutputDeviceType GetSoundOutputDeviceType() const;
    const Stream<>& OnClickOkButton() const { return _okButton->OnClick(); }
    const Stream<>& OnClickCancelButton() const { return _cancelButton->OnClick(); }

    /// Prepares the preview, which `ShowAsync` also does. Returns false when there is no club to show.
    Task<bool> StartCheckLiveAsync();
    /// Stops drawing the preview when the sheet is hidden.
    void EndCheckLive();

    void OnDisable() override { EndCheckLive(); }

    FIELDS(_clubImage, _laneViewRateInfoButton, _laneViewRate, _noteSpeed, _tapTiming, _latency, _cancelButton,
           _okButton, _skipToggle, _builtInSpeakerToggle, _bluetoothToggle, _mirrorToggle, _randomToggle,
           _liveOptionButton, _randomUnavailableMask, _tutorialLock, own(_canvasGroup))

  private:
    void SetOptionValue();
    void Listen();
    void UpdatePreview();
    Task<> SetRandomAsync(bool isOn);
    Task<> ShowAllOptionsAsync();

    Ptr<RawImage> _clubImage;
    Ptr<OptionSpinnerItem> _laneViewRate, _noteSpeed, _tapTiming, _latency;
    Ptr<Button> _laneViewRateInfoButton, _cancelButton, _okButton, _liveOptionButton;
    Ptr<Toggle> _skipToggle, _builtInSpeakerToggle, _bluetoothToggle, _mirrorToggle, _randomToggle;
    Ptr<GameObject> _randomUnavailableMask, _tutorialLock;
    Ptr<CanvasGroup> _canvasGroup;
    Tween _leaving;
    bool _wasShown = false, _isPreviewing = false;
    Ptr<ClubBackgroundModule> _backgroundModule;
};

} // namespace Zav
