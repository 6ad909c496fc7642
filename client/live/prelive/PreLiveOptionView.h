#pragma once
#include "client/data/options/SoundOutputDeviceType.h"
#include "client/live/options/OptionSpinnerItem.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class ClubBackgroundModule;
struct LiveStartInfo;

/// The options that players change most, between the start button and the live, beside a preview of their effect. It
/// changes the current `Option`, which OK saves and Cancel discards.
class PreLiveOptionView : public Component {
  public:
    Task<> InitializeAsync(std::shared_ptr<const LiveStartInfo> liveStartInfo);
    /// Whether the live shall start. A player who chose to skip it is not asked.
    Task<bool> ShowAsync();
    void Hide() { gameObject().SetActive(false); }

    /// `Auto` for a player who is not asked.
    SoundOutputDeviceType GetSoundOutputDeviceType() const;
    const Stream<>& OnClickOkButton() const { return _okButton->OnClick(); }
    const Stream<>& OnClickCancelButton() const { return _cancelButton->OnClick(); }

    /// The preview is drawn only while it can be seen.
    void EndCheckLive();

    void OnDisable() override { EndCheckLive(); }

    FIELDS(_clubImage, _laneViewRateInfoButton, _laneViewRate, _noteSpeed, _tapTiming, _latency, _cancelButton,
           _okButton, _skipToggle, _builtInSpeakerToggle, _bluetoothToggle, _mirrorToggle, _randomToggle,
           _liveOptionButton, _randomUnavailableMask, _tutorialLock)

  private:
    void SetOptionValue();
    void Listen();
    Task<> StartCheckLiveAsync();
    void UpdatePreview();
    Task<> SetRandomAsync(bool isOn);
    Task<> ShowAllOptionsAsync();

    Ptr<RawImage> _clubImage;
    Ptr<OptionSpinnerItem> _laneViewRate, _noteSpeed, _tapTiming, _latency;
    Ptr<Button> _laneViewRateInfoButton, _cancelButton, _okButton, _liveOptionButton;
    Ptr<Toggle> _skipToggle, _builtInSpeakerToggle, _bluetoothToggle, _mirrorToggle, _randomToggle;
    Ptr<GameObject> _randomUnavailableMask, _tutorialLock;
    bool _initialSkipPreLiveOption = false, _isPreviewing = false;
    Ptr<ClubBackgroundModule> _backgroundModule;
};

} // namespace Zav
