#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/SeekBar.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

class AudioDramaPlaybackPlayer;

/// The script of an audio drama, with a seek bar and transport buttons.
class AudioDramaPlaybackView : public Component {
  public:
    using Action = std::function<void()>;

    static constexpr const char* LabelWhenPlaying = "Pause";
    static constexpr const char* LabelWhenPaused = "Play";

    /// Publishes the position chosen by the player, in seconds.
    const Event<float>& SeekDragEnded() const { return _seekBar->OnEndDrag(); }

    void ConfigureSeekBar(float durationSeconds) { _seekBar->SetBounds(0, durationSeconds); }
    void SetScriptBody(std::string text) { _scriptBody->SetText(std::move(text)); }
    void WireTransportButtons(Action onRewind, Action onPause, Action onForward);
    void SetPaused(bool isPaused);
    void SetSeekValue(float seconds) { _seekBar->ShowValue(seconds); }
    void SetTimeDisplay(float currentSeconds, float durationSeconds);

    static std::string FormatMmSs(float seconds);

    FIELDS(_scriptBody, _seekBar, _timeLabel, _rewindButton, _pauseButton, _forwardButton, _playPauseIconImage,
           _playPauseLabel, _playIconSprite, _pauseIconSprite)

  private:
    Ptr<Label> _scriptBody, _timeLabel, _playPauseLabel;
    Ptr<SeekBar> _seekBar;
    Ptr<Button> _rewindButton, _pauseButton, _forwardButton;
    Ptr<Image> _playPauseIconImage;
    std::shared_ptr<Sprite> _playIconSprite, _pauseIconSprite;
};

/// Plays an audio drama while the popup is open.
class AudioDramaPlaybackPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open, or when the player has been told that the drama cannot be played.
    Task<> ShowAsync(AudioDramaMaster::Row master);

    /// Empty when the drama has no script.
    static std::string GetScriptBody(int audioDramaId);

    void Update() override;
    void OnDestroy() override { _player.reset(); }

    MORE_FIELDS(ZavPopupContentBase, own(_playbackView))

  private:
    void StartPlaying(int audioDramaId);
    void Refresh();

    Ptr<AudioDramaPlaybackView> _playbackView;
    std::shared_ptr<AudioDramaPlaybackPlayer> _player;
};

} // namespace Zav
