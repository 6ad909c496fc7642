#pragma once
#include "engine/sound/mixing/SoundBlock.h"

#include <array>
#include <atomic>
#include <cstdint>
#include <span>

namespace engine {

/// Measures the level and spectrum of a player or a bus.
class SoundMeter {
  public:
    static constexpr int Bands = 512;

    /// The RMS level of the last 20 ms, from 0 to about 1. `frame` is the mixer's current frame.
    float Level(int64_t frame) const;

    /// The magnitudes of 512 equal bands up to 24 kHz. Full scale is 256; values below 1 are barely audible.
    void Spectrum(int64_t frame, std::span<float, Bands> bands) const;

    /// Adds a block that starts at `frame`; blocks of the same frame are summed. For the audio thread.
    void Record(const SoundBlock& block, int64_t frame);

  private:
    static constexpr int Window = 2 * Bands;

    std::array<float, Window> Newest(int64_t frame) const;

    // A ring buffer, twice the window, so that the audio thread can write while another thread reads.
    std::array<std::atomic<float>, 2 * Window> _samples{};
    std::atomic<int64_t> _end = 0;
};

} // namespace engine
