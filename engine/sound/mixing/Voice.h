#pragma once
#include "engine/sound/SoundMeter.h"
#include "engine/sound/mixing/BandFilter.h"
#include "engine/sound/mixing/Mailbox.h"
#include "engine/sound/mixing/PlaceHistory.h"
#include "engine/sound/mixing/TimeStretch.h"

namespace engine {

/// What a voice adds its sound to.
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

/// How a sound is played. It can change while it sounds.
struct SoundSettings {
    float volume = 1;
    int category = 0;
    float left = 1, right = 1; ///< loudness of the sides, see `Pan`
    Band band;
    float tempo = 1;
    std::array<float, MixTarget::MaxBuses> sends{1};

    /// Places the sound, from -45 degrees on the left to 45 on the right. It keeps its loudness.
    void Pan(float degrees);
};

/// One sound that plays. It belongs to the main thread, which lends it to the mixer until it is over.
class Voice {
  public:
    enum class State { Preparing, Playing, Over };

    /// `start` is the place in the cue, in frames. A stretched voice can change its tempo, see `TimeStretch`.
    Voice(std::shared_ptr<SoundSource> source, bool stretched, int64_t start, const SoundSettings& settings,
          std::shared_ptr<SoundMeter> meter);

    // Orders to the mixer, which follows them from the next block on.
    void SetSettings(const SoundSettings& settings);
    void SetPaused(bool paused);
    bool IsPaused() const { return _orders.paused; }
    void FadeIn(float seconds);
    /// Ends the voice.
    void FadeOut(float seconds);

    State GetState() const { return _state.load(std::memory_order_acquire); }
    bool HasFailed() const { return _failed; }

    /// The place in the cue, in frames, that is heard together with a frame of the mixer. Never runs backwards.
    double Place(double frame);

  private:
    friend class Mixer;

    struct Orders {
        SoundSettings settings;
        bool paused = false;
        bool fadesIn = true;
        float fadeSeconds = 0;
        int fade = 0; // another number than before starts the fade
    };

    // For the mixer, where it renders.
    /// Adds a block; false when the voice is over.
    bool Mix(MixTarget& target);
    /// After this the mixer does not touch the voice again.
    void Finish() { _state.store(State::Over, std::memory_order_release); }
    void AddToBuses(SoundBlock& block, const Orders& orders, MixTarget& target);

    // Main thread
    Orders _orders;
    double _lastPlace = 0;

    // Both
    Mailbox<Orders> _newOrders;
    Mailbox<PlaceHistory> _newHistory;
    std::atomic<State> _state = State::Preparing;
    std::atomic<bool> _failed = false;

    // The mixer
    Voice* _next = nullptr;
    std::shared_ptr<SoundSource> _source;
    std::shared_ptr<SoundMeter> _meter; // of the player
    std::unique_ptr<TimeStretch> _stretch;
    PlaceHistory _history;
    double _place;
    int _fadeCount = 0;
    Fade _fade{1};
    Fade _running{1}; // until it is paused
    SmoothValue _volume, _left, _right;
    std::array<SmoothValue, MixTarget::MaxBuses> _sends;
    BandFilter _filter;
};

} // namespace engine
