#pragma once
#include "client/app/sound/SoundManagerBase.h"
#include "client/data/options/SoundOutputDeviceType.h"
#include "client/live/play/LiveSEPlayer.h"
#include "client/live/score/IEvaluated.h"

namespace Zav {

class NoteManager;

/// Plays the music of a live and is its clock: `Time` follows what is heard, and never runs backwards except in a
/// rewind.
class SoundManager : public SoundManagerBase, public IEvaluated {
  public:
    void Initialize() override;
    /// The first song, and how long all music of the live is.
    void SetCue(std::shared_ptr<const CueSheet> acb, float totalLength);
    /// Completes when the last song has begun.
    Task<> PlayAsync(std::vector<std::shared_ptr<const DJTransitionBase>> transitions, MusicMixMaster::Row firstMix);

    /// The audible time of the live right now. The clock follows it once per frame.
    float HeardTime() const;
    /// Once a frame. Below 1 the clock runs slower than the music.
    void UpdateTime(float speedRate);
    void Update() override;

    void TogglePause();
    bool IsPaused() const { return _playback.IsPaused(); }
    /// Also before the music begins.
    bool IsFinished() const { return _playback.Status() == PlaybackStatus::Removed; }
    /// The live ends as if the song were over.
    void StopForSkip() { _playback.StopAtOnce(); }

    /// Rewinds to a second before that time, or before the furthest point played, and continues from there.
    Task<> RewindAsync(float time);
    /// Plays on from another time at once.
    void Rewind(float time);
    bool IsRewinding() const { return _isRewind; }
    /// True while replaying the part before the point where the rewind began.
    bool IsReplaying() const { return _isRewind || Time() < _prevRewindTime; }

    float Length() const { return _length; }
    float RemainingTime() const { return _length - Time() + _fadeTime; }

    /// The changes of the scrolling speed.
    NoteTimeManager& SoflanManager() { return _soflanManager; }
    /// The sounds that notes make.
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

    float _length = 0;         ///< seconds of all music
    float _fadeTime = 0;       ///< where the first song begins
    float _timeCorrection = 0; ///< from the time of the song that plays to that of the live
    float _mixRewindTime = 0;  ///< no rewind may land later while two songs are mixed
    float _prevRewindTime = 0; ///< the furthest that was played before a rewind
    bool _isRewind = false;
    Ptr<Note> _effectNextNote; ///< to see when the slide that changes the music has reached its next node
};

} // namespace Zav
