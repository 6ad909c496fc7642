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

/// The controls of a practice live: the player moves freely in the song, and it goes on until they leave.
class TrainingLiveManager : public Component {
  public:
    /// Sets up the whole live.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    /// Plays on from another second of the song. Not while the player holds it still.
    void Reset(float time);
    /// Completes when the player has left.
    Task<> MainLoopAsync();

    FIELDS(link(_presenter), link(_soundManager), link(_noteManager), _hideObjects, _waveImage, _seekBar, _seekBarIcon,
           _cuePoint, _backButton, _forwardButton, _setCueButton, _playCueButton, _stopToggle, _stopButton,
           _pauseButton, _pauseIcon, _resumeIcon, _uiCover, _cueBackground, _cueBackgroundSprites)

  private:
    /// Where the button is when the judgements are counted below.
    static constexpr Vector2 OnEvaluationSetCueButtonPos = {167.4f, -91};

    void WireControls();
    void ShowNotes();
    void TogglePause();
    void ToggleStop();

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;
    Ptr<NoteManager> _noteManager;
    std::vector<Ptr<GameObject>> _hideObjects; ///< of every other live

    Ptr<RawImage> _waveImage; ///< where the song has how many notes, and of which kind
    Ptr<SeekBar> _seekBar;
    Ptr<Image> _seekBarIcon;
    Ptr<RectTransform> _cuePoint;
    Ptr<Button> _backButton, _forwardButton;
    Ptr<Button> _setCueButton, _playCueButton;
    Ptr<Toggle> _stopToggle;
    Ptr<Button> _stopButton; ///< holds the live still, and covers the controls
    Ptr<Button> _pauseButton;
    Ptr<GameObject> _pauseIcon, _resumeIcon;
    Ptr<GameObject> _uiCover;
    Ptr<Image> _cueBackground;
    std::array<std::shared_ptr<Sprite>, 2> _cueBackgroundSprites; ///< the second where the judgements are counted

    std::shared_ptr<NormalPauseManager> _pauseManager;
    float _cue = 0; ///< seconds
    bool _isPause = false;
    Color _disableSeekIconColor = {0.5f, 0.5f, 0.5f};
};

} // namespace Zav
