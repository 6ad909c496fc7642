#pragma once
#include "engine/core/Stream.h"
#include "framework/sound/CriUtility.h"

namespace Zarodor::Sound {

/// Plays background music, one cue at a time with cross-fades. A non-looping cue restarts `FadeTime` before its end, so
/// there is no gap.
class BGMPlayer {
  public:
    struct CueInfo {
        std::string SheetName;
        int Id = 0;
        uint64_t EncryptKey = 0;
    };

    BGMPlayer() { _player.SetCrossFading(true); }
    BGMPlayer(const BGMPlayer&) = delete;
    BGMPlayer& operator=(const BGMPlayer&) = delete;
    virtual ~BGMPlayer() { Dispose(); }

    void SetVolume(float value);
    float Volume() const { return _player.Volume(); }
    void SetBandpassFilterParameters(float cofLow, float cofHigh);
    float FadeTime() const { return float(_fadeTime); } ///< milliseconds
    void SetFadeTime(int ms);
    const CueInfo& CurrentCue() const { return _currentCue; }

    /// Returns false and changes nothing if the cue does not exist, or was the last one started and not stopped since.
    /// `startTime` is in milliseconds.
    bool Play(const CueInfo& cueInfo, int64_t startTime);
    bool Play(const std::string& cueSheetName, int cueId, uint64_t encryptKey, int64_t startTime) {
        return Play(CueInfo{cueSheetName, cueId, encryptKey}, startTime);
    }
    /// Restarts the stopped cue from its beginning.
    void Replay() { Play(CueInfo(_currentCue), 0); }
    void Stop();
    /// Keeps the music silent until the result is disposed, for a sound that replaces it. What `Play` asks for
    /// meanwhile is heard afterwards.
    [[nodiscard]] Disposable Interrupt();
    void TogglePause(bool isPause) { _player.SetPaused(isPause); }
    virtual void Dispose() { Stop(); }
    PlayerStatus GetStatus() const { return _player.Status(); }
    /// Since `Stop`, also while the music still fades out.
    bool IsStopped() const { return _isStopped; }
    /// Counts the calls of `Play` and `Stop`. Who has replaced the music for a while gives it back only if nobody has
    /// decided about it since.
    int Decisions() const { return _decisions; }

  private:
    void Begin(int64_t startTime);
    void Start(int64_t startTime);
    void RestartNearEnd();
    void Silence();

    CuePlayer _player;
    Playback _playback;
    CueInfo _currentCue;
    std::string _prevCueSheetName; ///< stays registered, for going back and forth
    int64_t _length = 0;           ///< milliseconds; -1 for an endless cue
    int _fadeTime = 0;
    Disposable _loopDisposable;
    bool _isStopped = true;
    bool _isHeard = false; ///< whether the current playback has made a sound
    int _interruptions = 0, _decisions = 0;
};

/// A `BGMPlayer` whose sheets are named by an enumeration.
template <class T> class BGMPlayerOf : public BGMPlayer {
  public:
    using BGMPlayer::Play;
    bool Play(T cueSheetName, int cueId) { return Play(ToText(cueSheetName), cueId, 0, 0); }
};

/// Plays the song of a live.
class MusicPlayer : public Retained {
  public:
    /// Done when the song is over.
    Task<> Play(std::string cueSheetName, int cueId, float startTime, uint64_t encryptKey);
    void Stop() { _playback.Stop(); }

    /// The audible position in seconds. Monotonic.
    float Time() const { return _time; }
    float NormalizedTime() const { return _length > 0 ? Clamp01(_time / _length) : 0; }
    float Latency() const { return _latency; } ///< seconds
    void SetLatency(float value) { _latency = value; }

  protected:
    virtual void OnUpdate();

  private:
    CuePlayer _player;
    Playback _playback;
    float _length = 0, _time = 0, _latency = 0;
};

} // namespace Zarodor::Sound
