#pragma once
#include "client/Namespace.h"
#include "engine/sound/CuePlayer.h"
#include "engine/sound/CueSheet.h"

namespace Zav {

/// Plays an audio drama, which is a single long cue. At its end the player is paused at position 0.
class AudioDramaPlaybackPlayer {
  public:
    static constexpr const char* CueSheetDirectory = "AudioDrama";
    /// The audio clock still reports the old position for a moment after a start.
    static constexpr double IgnoreAudioClockSecondsAfterSeek = 0.3;

    /// Downloads and loads the cue sheet. Returns null on any failure.
    static Task<std::shared_ptr<AudioDramaPlaybackPlayer>> CreateAsync(std::string acbFileName, int cueId = 0);

    AudioDramaPlaybackPlayer(std::string cueSheetName, std::shared_ptr<const CueSheet> acb, const Cue& cue);
    ~AudioDramaPlaybackPlayer() { Dispose(); }
    /// Stops, and unregisters the cue sheet.
    void Dispose();

    /// 0 when the length is unknown.
    float DurationSeconds() const { return _durationSeconds; }
    float PositionSeconds() const { return _positionSeconds; }
    bool IsPaused() const { return _isPaused; }

    /// Plays from the start.
    void Reset();
    void StopPlayback();
    void PlayFromCurrentPosition();
    /// Call once per frame.
    void Tick();
    void OnReachedEnd();
    /// While paused, this only moves the position.
    void Seek(float seconds);
    void Nudge(float deltaSeconds) { Seek(_positionSeconds + deltaSeconds); }
    void TogglePause();
    void BeginIgnoreAudioClock();

    static std::string ToCueSheetName(const std::string& acbFileName);
    /// The file name without ".acb".
    static std::string ToCueName(const std::string& acbFileName);
    /// The cue with that id unless it is 0, else the one with that name, else the first. Null for an empty sheet.
    static const Cue* TryResolveCue(const CueSheet& acb, const std::string& cueName, int cueId);
    static float ResolveDurationSeconds(const Cue& cue) { return float(cue.frames) / SampleRate; }
    static void RemoveCueSheetIfLoaded(const std::string& cueSheetName) { CueSheets::Remove(cueSheetName); }
    /// Null when the sheet cannot be downloaded or read.
    static Task<std::shared_ptr<const CueSheet>> TryLoadCueSheetAsync(std::string cueSheetName);

  private:
    CuePlayer _player;
    std::shared_ptr<const CueSheet> _acb;
    Playback _playback;
    std::string _cueSheetName, _cueName;
    bool _isPlaying = false;           ///< a playback exists, though it may be paused
    double _ignoreAudioClockUntil = 0; ///< in real time
    float _durationSeconds = 0, _positionSeconds = 0;
    bool _isPaused = false;
};

} // namespace Zav
