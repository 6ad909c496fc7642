#pragma once
#include "engine/core/Task.h"
#include "engine/sound/Mixer.h"

namespace engine {

enum class PlaybackStatus { Prep = 1, Playing = 2, Removed = 3 };

/// A handle to one sound that a player has started. The empty one stands for a sound that is over.
class Playback {
  public:
    Playback() = default;
    Playback(Mixer& mixer, const std::shared_ptr<Voice>& voice, float fadeOut)
        : _mixer(&mixer), _voice(voice), _fadeOut(fadeOut) {}

    PlaybackStatus Status() const;

    /// The place in the cue that is heard now, in milliseconds: 0 before the sound begins, and -1 once it is over. It
    /// never runs backwards; in a loop it goes on counting.
    int64_t Time() const;

    /// With the time to fade out that its player had when it started.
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

    Mixer* _mixer = nullptr;
    std::weak_ptr<Voice> _voice;
    float _fadeOut = 0; // seconds
};

} // namespace engine
