#pragma once
#include "engine/sound/Playback.h"

namespace engine {

enum class PlayerStatus { Stop = 0, Prep = 1, Playing = 2, PlayEnd = 3, Error = 4 };

/// Plays cues, overlapping unless it cross-fades. Its sounds stop when it is destroyed.
///
/// Settings affect sounds started afterwards; `Apply` also updates those already playing. Pausing and stopping affect
/// all of them.
class CuePlayer {
  public:
    explicit CuePlayer(Mixer& mixer = Mixer::Main()) : _mixer(mixer) {}
    CuePlayer(const CuePlayer&) = delete;
    CuePlayer& operator=(const CuePlayer&) = delete;
    ~CuePlayer() { StopAtOnce(); }

    /// Selects the cue to start next. Returns false and selects nothing when the sheet is null or lacks the cue.
    bool SetCue(std::shared_ptr<const CueSheet> sheet, int id);
    bool SetCue(std::shared_ptr<const CueSheet> sheet, std::string_view name);

    // ---- settings for the next sound
    void SetStartTime(int64_t milliseconds) { _startTime = milliseconds; }
    /// Loops a cue that has no loop of its own.
    void SetLooping(bool looping) { _looping = looping; }
    /// The fade-in time, and the fade-out time after `Stop`.
    void SetFadeTimes(int64_t inMilliseconds, int64_t outMilliseconds);
    /// Starting a sound then fades out the playing ones. A fade in progress reverses from its current level.
    void SetCrossFading(bool crossFading) { _crossFading = crossFading; }

    // ---- settings for the next sound and, after `Apply`, for those playing
    void SetVolume(float volume) { _settings.volume = volume; }
    float Volume() const { return _settings.volume; }
    /// From -45 degrees on the left to 45 on the right.
    void SetPan(float degrees) { _settings.Pan(degrees); }
    /// Keeps the frequencies between two normalized positions (see `Band`); 0 and 1 keep everything.
    void SetBandPass(float low, float high) { _band = {low, high}; }
    /// Removes frequencies below a normalized position, in addition to the band pass.
    void SetHighPass(float low) { _highPass = low; }
    /// The send level to a bus. By default everything goes to `Mixer::Output` only.
    void SetSend(std::string_view bus, float level) { _settings.sends[_mixer.BusIndex(bus)] = level; }
    /// The volume category; empty for the cue's own.
    void SetCategory(std::optional<int> category) { _category = category; }
    /// The speed of a time-stretched sound, without a change of pitch; 1 is normal.
    void SetTempo(float tempo) { _settings.tempo = tempo; }
    void Apply();

    Playback Start() { return Start(false); }
    /// Starts a sound that follows `SetTempo`. It is heard 66 ms after the time that its playback reports.
    Playback StartStretched() { return Start(true); }

    /// Uses the fade-out time.
    void Stop() { Stop(_fadeOut); }
    void StopAtOnce() { Stop(0); }
    /// Sounds started while paused wait too.
    void SetPaused(bool paused);

    PlayerStatus Status() const;

    /// The player's level and spectrum; see `SoundMeter`.
    float Level() { return _meter->Level(_mixer.Frame()); }
    void Spectrum(std::span<float, SoundMeter::Bands> bands) { _meter->Spectrum(_mixer.Frame(), bands); }

  private:
    struct Sound {
        std::shared_ptr<Voice> voice;
        int category; // of its cue
    };

    bool SetCue(std::shared_ptr<const CueSheet> sheet, const Cue* cue);
    Playback Start(bool stretched);
    void Stop(float seconds);
    SoundSettings SettingsFor(int cueCategory) const;

    Mixer& _mixer;
    std::shared_ptr<const CueSheet> _sheet;
    const Cue* _cue = nullptr;
    int64_t _startTime = 0;
    bool _looping = false;
    bool _crossFading = false;
    bool _paused = false;
    float _fadeIn = 0, _fadeOut = 0; // seconds
    std::optional<int> _category;
    Band _band;
    float _highPass = 0;
    SoundSettings _settings; // without the three above

    std::vector<Sound> _sounds;
    PlayerStatus _silence = PlayerStatus::Stop; // the status while nothing plays
    std::shared_ptr<SoundMeter> _meter = std::make_shared<SoundMeter>();
};

} // namespace engine
