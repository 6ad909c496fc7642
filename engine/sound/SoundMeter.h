#pragma once
#include "engine/sound/mixing/SoundBlock.h"

#include <array>
#include <atomic>
#include <cstdint>
#include <span>

namespace engine {

/// Hears a player or a bus, and tells how loud it is and what it is made of.
class SoundMeter {
  public:
    static constexpr int Bands = 512;

    /// Root mean square of the last 20 ms, 0 to about 1. `frame` is the mixer's present one.
    float Level(int64_t frame) const;

    /// Loudness of 512 equally wide bands up to 24 kHz. The loudest sound gives 256 in its band, and what is below 1 is
    /// hardly heard.
    void Spectrum(int64_t frame, std::span<float, Bands> bands) const;

    /// Hears a block that begins at a frame; blocks of the same frame are mixed. For the thread that renders.
    void Hear(const SoundBlock& block, int64_t frame);

  private:
    static constexpr int Window = 2 * Bands;

    std::array<float, Window> Newest(int64_t frame) const;

    // Frame n lies at n modulo the size, which leaves room for what is heard while another thread reads.
    std::array<std::atomic<float>, 2 * Window> _samples{};
    std::atomic<int64_t> _end = 0;
};

} // namespace engine
