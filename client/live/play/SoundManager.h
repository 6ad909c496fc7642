#pragma once
#include "client/app/sound/SoundManagerBase.h"
#include "client/data/options/SoundOutputDeviceType.h"
#include "client/live/play/LiveSEPlayer.h"
#include "client/live/score/IEvaluated.h"

namespace Zav {

class NoteManager;

/// Plays the music of a live and provides its clock: `Time` follows the audible position, and runs backwards only
/// during a rewind.
class SoundManager : public SoundManagerBase, public IEvaluated {
  public:
    void Initialize() override;
    /// Sets the first song, and the total length of the live's music.
    void SetCue(std::shared_ptr<const CueSheet> acb, float totalLength);
    /// Completes when the last song has started.
    Task<> PlayAsync(std::vector<std::shared_ptr<const DJTransitionBase>> transitions, MusicMixMaster::Row firstMix);

    /// The audible time of the live right now. The clock follows it once per frame.
    float AudibleTime() const;
    /// Call once per frame. With a rate below 1 the clock runs slower than the music.
    void UpdateTime(float speedRate);
    void Update() override;

    void TogglePause();
    bool IsPaused() const { return _playback.IsPaused(); }
    /// Also true before the music starts.
    bool IsFinished() const { return _playback.Status() == PlaybackStatus::Removed; }
    /// Ends the live as if the song were over.
    void StopForSkip() { _playback.StopAtOnce(); }

    /// Rewinds to a second before that time, or before the furthest point played if that is earlier, and continues from
    /// there.
    Task<> RewindAsync(float time = std::numeric_limits<float>::max());
    /// Continues from another time at once.
    void Rewind(float time);
    bool IsRewinding() const { return _isRewind; }
    /// True while replaying the part before the point where the rewind began.
    bool IsReplaying() const { return _isRewind || Time() < _prevRewindTime; }

    float Length() const { return _length; }
    float RemainingTime() const { return _length - Time() + _fadeTime; }

    /// The map of scroll speeds.
    NoteTimeManager& SoflanManager() { return _soflanManager; }
    /// The player for note sounds.
    LiveSEPlayer& SE() { return *_se; }

    /// Sets the output device (never `Auto`); players have separate settings for each.
    void SetSoundOutputDeviceType(Zav::SoundOutputDeviceType value);
    /// Milliseconds by which notes are drawn further up their lanes.
    int TapTimingOffset() const;

    void OnEvaluated(Note& note, Evaluation evaluation) override;

    MORE_FIELDS(SoundManagerBase, link(_noteManager), optional(_seekBar))

  private:
    static constexpr float SeekBarMaxSize = 542;

    bool IsWireless() const { return _soundOutputDeviceType == SoundOutputDeviceType::BluetoothDevice; }
    void UpdateMusicEffect();
    void StartAt(float time);

    Ptr<NoteManager> _noteManager;
    Ptr<RectTransform> _seekBar;
    std::unique_ptr<LiveSEPlayer> _se;
    NoteTimeManager _soflanManager;
    Zav::SoundOutputDeviceType _soundOutputDeviceType = SoundOutputDeviceType::BuiltinSpeaker;

    float _length = 0;   ///< total length of the music in seconds
    float _fadeTime = 0; ///< the start time of the first song
    /// The latest time to rewind to: until a transition has ended, it must be played from its start.
    float _mixRewindTime = std::numeric_limits<float>::max();
    float _prevRewindTime = 0; ///< the furthest point played before a rewind
    bool _isRewind = false;
    Ptr<Note> _effectNextNote; ///< to detect when the slide that controls an effect has reached its next node
};

} // namespace Zav
