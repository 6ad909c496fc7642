#pragma once
#include "engine/sound/SoundMeter.h"
#include "engine/sound/mixing/BandFilter.h"
#include "engine/sound/mixing/Mailbox.h"
#include "engine/sound/mixing/PositionHistory.h"
#include "engine/sound/mixing/TimeStretch.h"

namespace engine {

/// The buffers that a voice mixes into.
struct MixTarget {
    static constexpr size_t MaxBuses = 16;
    static constexpr size_t MaxCategories = 32;

    int64_t frame = 0; ///< the first of the block
    size_t busCount = 1;
    std::array<SoundBlock, MaxBuses> buses; ///< the first is the output
    std::array<std::atomic<float>, MaxCategories> categoryVolumes;

    float CategoryVolume(int category) const {
        return categoryVolumes[size_t(category)].load(std::memory_order_relaxed);
    }
};

/// Playback parameters, which can change while the sound plays.
struct SoundSettings {
    float volume = 1;
    int category = 0;
    float left = 1, right = 1; ///< channel gains, see `Pan`
    Band band;
    float tempo = 1;
    std::array<float, MixTarget::MaxBuses> sends{1};

    /// Pans with equal power, from -45 degrees (left) to 45 (right).
    void Pan(float degrees);
};

/// A playing sound. The main thread owns it and lends it to the mixer until it has finished.
class Voice {
  public:
    enum class State { Preparing, Playing, Over };

    /// `start` is the position in the cue, in frames. A stretched voice can change its tempo; see `TimeStretch`.
    Voice(std::shared_ptr<SoundSource> source, bool stretched, int64_t start, const SoundSettings& settings,
          std::shared_ptr<SoundMeter> meter);

    // Commands for the mixer, which take effect in the next block.
    void SetSettings(const SoundSettings& settings);
    void SetPaused(bool paused);
    bool IsPaused() const { return _orders.paused; }
    void FadeIn(float seconds);
    /// Ends the voice. A fade-out that is quicker goes on.
    void FadeOut(float seconds);

    State GetState() const { return _state.load(std::memory_order_acquire); }
    bool HasFailed() const { return _failed; }

    /// The position in the cue, in frames, at a mixer frame. Monotonic.
    double Position(double frame);

  private:
    friend class Mixer;

    struct Orders {
        SoundSettings settings;
        bool paused = false;
        bool fadesIn = true;
        float fadeSeconds = 0;
        int fade = 0; // changing this number starts the fade
    };

    // For the audio thread.
    /// Mixes one block; returns false when the voice has finished.
    bool Mix(MixTarget& target);
    /// After this the mixer does not touch the voice again.
    void Finish() { _state.store(State::Over, std::memory_order_release); }
    void AddToBuses(SoundBlock& block, const Orders& orders, MixTarget& target);

    // Main thread
    Orders _orders;
    double _lastPlace = 0;

    // Both threads
    Mailbox<Orders> _newOrders;
    Mailbox<PositionHistory> _newHistory;
    std::atomic<State> _state = State::Preparing;
    std::atomic<bool> _failed = false;

    // Audio thread
    Voice* _next = nullptr;
    std::shared_ptr<SoundSource> _source;
    std::shared_ptr<SoundMeter> _meter; // of the player
    std::unique_ptr<TimeStretch> _stretch;
    PositionHistory _history;
    double _position;
    int _fadeCount = 0;
    Fade _fade{1};
    Fade _running{1}; // until it is paused
    SmoothValue _volume, _left, _right;
    std::array<SmoothValue, MixTarget::MaxBuses> _sends;
    BandFilter _filter;
};

} // namespace engine
