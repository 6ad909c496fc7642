#pragma once
#include "engine/core/Task.h"
#include "engine/sound/Mixer.h"

namespace engine {

enum class PlaybackStatus { Prep = 1, Playing = 2, Removed = 3 };

/// A handle to a sound that a player has started. An empty handle behaves like a finished sound.
class Playback {
  public:
    Playback() = default;
    Playback(Mixer& mixer, const std::shared_ptr<Voice>& voice, float fadeOut)
        : _mixer(&mixer), _voice(voice), _fadeOut(fadeOut) {}

    PlaybackStatus Status() const;

    /// The audible position in the cue, in milliseconds: 0 before the start, -1 after the end. It is monotonic and
    /// keeps counting in a loop.
    int64_t Time() const;
    /// The same in seconds and without rounding, for what moves with the sound.
    double Seconds() const;

    /// Uses the fade-out time that the player had when the sound started.
    void Stop() const { Stop(_fadeOut); }
    void StopAtOnce() const { Stop(0); }
    void SetPaused(bool paused) const;
    bool IsPaused() const;

    /// Waits until the sound is over.
    Task<> End(CancellationToken token = {}) const;

    /// Whether two handles mean the same sound.
    friend bool operator==(const Playback& a, const Playback& b) {
        return !a._voice.owner_before(b._voice) && !b._voice.owner_before(a._voice);
    }

  private:
    void Stop(float seconds) const;
    /// The audible frame of the cue; negative after the end.
    double Place() const;

    Mixer* _mixer = nullptr;
    std::weak_ptr<Voice> _voice;
    float _fadeOut = 0; // seconds
};

} // namespace engine
