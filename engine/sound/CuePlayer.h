#pragma once
#include "engine/sound/Playback.h"

namespace engine {

enum class PlayerStatus { Stop = 0, Prep = 1, Playing = 2, PlayEnd = 3, Error = 4 };

/// Plays cues: several at once, unless it cross-fades. Its sounds end with it.
///
/// What is set counts for the sounds that are started afterwards; `Apply` hands it to those that play as well. Pausing
/// and stopping concern all of them.
class CuePlayer {
  public:
    explicit CuePlayer(Mixer& mixer = Mixer::Main()) : _mixer(mixer) {}
    CuePlayer(const CuePlayer&) = delete;
    CuePlayer& operator=(const CuePlayer&) = delete;
    ~CuePlayer() { StopAtOnce(); }

    /// Chooses what is started next: nothing, and false, when the sheet is null or has no such cue.
    bool SetCue(std::shared_ptr<const CueSheet> sheet, int id);
    bool SetCue(std::shared_ptr<const CueSheet> sheet, std::string_view name);

    // ---- for the next start
    void SetStartTime(int64_t milliseconds) { _startTime = milliseconds; }
    /// Repeats a cue that has an end of its own.
    void SetLooping(bool looping) { _looping = looping; }
    /// How long a sound takes to come in, and to go out when it is stopped.
    void SetFadeTimes(int64_t inMilliseconds, int64_t outMilliseconds);
    /// A start then fades out what plays. A sound that already fades turns round where it is.
    void SetCrossFading(bool crossFading) { _crossFading = crossFading; }

    // ---- for the next start, and with `Apply` for what plays
    void SetVolume(float volume) { _settings.volume = volume; }
    /// From -45 degrees on the left to 45 on the right.
    void SetPan(float degrees) { _settings.Pan(degrees); }
    /// Leaves what lies between two places of the hearing range, see `Band`; 0 and 1 leave everything.
    void SetBandPass(float low, float high) { _band = {low, high}; }
    /// Cuts off what lies below a place of the hearing range, besides the band.
    void SetHighPass(float low) { _highPass = low; }
    /// How much of the sound goes to a bus. At first everything goes to `Mixer::Output` and nothing to the others.
    void SetSend(std::string_view bus, float level) { _settings.sends[_mixer.BusIndex(bus)] = level; }
    /// Whose volume applies; nothing for the category of the cue.
    void SetCategory(std::optional<int> category) { _category = category; }
    /// How fast a stretched sound plays, at its own pitch. 1 leaves it as it is.
    void SetTempo(float tempo) { _settings.tempo = tempo; }
    void Apply();

    Playback Start() { return Start(false); }
    /// The sound follows `SetTempo`, and is heard 66 ms behind the time that its playback tells.
    Playback StartStretched() { return Start(true); }

    /// With the time to fade out.
    void Stop() { Stop(_fadeOut); }
    void StopAtOnce() { Stop(0); }
    /// Also holds what is started before it is resumed.
    void SetPaused(bool paused);
    bool IsPaused() const { return _paused; }

    PlayerStatus Status() const;

    /// How loud the player is, and what it is made of; see `SoundMeter`.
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
    PlayerStatus _silence = PlayerStatus::Stop; // why nothing plays
    std::shared_ptr<SoundMeter> _meter = std::make_shared<SoundMeter>();
};

} // namespace engine
