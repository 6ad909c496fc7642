#pragma once
#include "client/Namespace.h"
#include "client/ui/controls/SeekBar.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class LiveMainPresenter;
class NormalPauseManager;
class NoteManager;
class SoundManager;
struct LiveStartInfo;

/// The controls of a practice live: the player can jump to any point of the song, and playback continues until they
/// leave.
class TrainingLiveManager : public Component {
  public:
    /// Sets up the live and its controls.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    /// Continues from another time in the song, in seconds. Ignored while the player has stopped the live.
    void Reset(float time);
    /// Completes when the player has left.
    Task<> MainLoopAsync();

    FIELDS(link(_presenter), link(_soundManager), link(_noteManager), _hideObjects, _waveImage, _seekBar, _seekBarIcon,
           _cuePoint, _backButton, _forwardButton, _setCueButton, _playCueButton, _stopToggle, _stopButton,
           _pauseButton, _pauseIcon, _resumeIcon, _uiCover, _cueBackground, _cueBackgroundSprites)

  private:
    /// The button's position while the judgement counts are shown below it.
    static constexpr Vector2 OnEvaluationSetCueButtonPos = {167.4f, -91};

    void WireControls();
    void ShowNotes();
    void TogglePause();
    void ToggleStop();

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;
    Ptr<NoteManager> _noteManager;
    std::vector<Ptr<GameObject>> _hideObjects; ///< controls of a normal live, hidden here

    Ptr<RawImage> _waveImage; ///< shows the number and types of notes along the song
    Ptr<SeekBar> _seekBar;
    Ptr<Image> _seekBarIcon;
    Ptr<RectTransform> _cuePoint;
    Ptr<Button> _backButton, _forwardButton;
    Ptr<Button> _setCueButton, _playCueButton;
    Ptr<Toggle> _stopToggle;
    Ptr<Button> _stopButton; ///< stops the live, and covers the controls
    Ptr<Button> _pauseButton;
    Ptr<GameObject> _pauseIcon, _resumeIcon;
    Ptr<GameObject> _uiCover;
    Ptr<Image> _cueBackground;
    std::array<std::shared_ptr<Sprite>, 2> _cueBackgroundSprites; ///< for the time from which judgements are counted

    std::shared_ptr<NormalPauseManager> _pauseManager;
    float _cue = 0; ///< seconds
    bool _isPause = false;
    Color _disableSeekIconColor = {0.5f, 0.5f, 0.5f};
};

} // namespace Zav
