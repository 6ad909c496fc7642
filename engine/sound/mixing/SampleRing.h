#pragma once
#include "engine/sound/mixing/SoundBlock.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <span>

namespace engine {

/// A lock-free single-producer, single-consumer ring of interleaved stereo frames.
class SampleRing {
  public:
    explicit SampleRing(int capacity) : _capacity(capacity), _samples(new float[size_t(capacity) * 2]) {}

    int Capacity() const { return _capacity; }
    /// The frames available to read.
    int Ready() const { return int(_written.load(std::memory_order_acquire) - _read.load(std::memory_order_acquire)); }
    /// The number of frames read so far.
    int64_t Taken() const { return _read.load(std::memory_order_relaxed); }

    /// The writer fills the first frames of this free space, and commits them.
    std::span<float> Room() {
        int64_t written = _written.load(std::memory_order_relaxed);
        return Part(written, Capacity() - Ready());
    }
    void Commit(int frames) {
        _written.store(_written.load(std::memory_order_relaxed) + frames, std::memory_order_release);
    }

    /// The reader uses the first frames of these and releases them.
    std::span<const float> Front() { return Part(Taken(), Ready()); }
    void Release(int frames) { _read.store(Taken() + frames, std::memory_order_release); }

  private:
    /// Stops at the end of the buffer instead of wrapping.
    std::span<float> Part(int64_t start, int frames) {
        int64_t position = start % Capacity();
        return {_samples.get() + position * 2, size_t(std::min<int64_t>(frames, Capacity() - position)) * 2};
    }

    int _capacity;
    std::unique_ptr<float[]> _samples; ///< not cleared: the writer's thread is the first to touch the memory
    std::atomic<int64_t> _written = 0;
    std::atomic<int64_t> _read = 0;
};

} // namespace engine
