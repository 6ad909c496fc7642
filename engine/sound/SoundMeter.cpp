/*
 * Keeps the latest mono mix in a ring indexed by frame number and computes level and spectrum on
 * demand from a window copied out of it. `Record` publishes the end position after the samples and
 * `Newest` loads it before them, so samples up to that end are visible to the reader. Frames
 * outside the stored range read as silence.
 */
#include "engine/sound/SoundMeter.h"

#include <kissfft/kiss_fftr.h>
#include <memory>

namespace engine {

float SoundMeter::Level(int64_t frame) const {
    float power = 0;
    for (float sample : Newest(frame))
        power += sample * sample;
    return std::sqrt(power / Window);
}

void SoundMeter::Spectrum(int64_t frame, std::span<float, Bands> bands) const {
    static const std::unique_ptr<kiss_fftr_state, void (*)(void*)> transform(
        kiss_fftr_alloc(Window, 0, nullptr, nullptr), [](void* state) { kiss_fftr_free(state); });

    auto samples = Newest(frame);
    // A Hann window, which halves the average: a full-scale sine peaks at 1024 / 2 / 2 = 256.
    for (int i = 0; i < Window; ++i)
        samples[size_t(i)] *= 0.5f - 0.5f * std::cos(2 * Pi * float(i) / Window);
    // A real transform of 1024 samples gives 513 bins; the last, at 24 kHz, is dropped.
    std::array<kiss_fft_cpx, Bands + 1> waves;
    kiss_fftr(transform.get(), samples.data(), waves.data());
    for (size_t i = 0; i < Bands; ++i)
        bands[i] = std::hypot(waves[i].r, waves[i].i);
}

std::array<float, SoundMeter::Window> SoundMeter::Newest(int64_t frame) const {
    std::array<float, Window> newest;
    int64_t end = _end.load(std::memory_order_acquire);
    for (int64_t i = 0; i < Window; ++i) {
        int64_t position = frame - Window + i;
        bool known = position >= 0 && position < end && position >= end - int64_t(_samples.size());
        newest[size_t(i)] = known ? _samples[size_t(position) % _samples.size()].load(std::memory_order_relaxed) : 0;
    }
    return newest;
}

void SoundMeter::Record(const SoundBlock& block, int64_t frame) {
    int64_t end = _end.load(std::memory_order_relaxed);
    // The frames in between were silent.
    for (int64_t i = std::max(end, frame - int64_t(_samples.size())); i < frame; ++i)
        _samples[size_t(i) % _samples.size()].store(0, std::memory_order_relaxed);
    for (int i = 0; i < SoundBlock::Frames; ++i) {
        auto& sample = _samples[size_t(frame + i) % _samples.size()];
        // The first block of a frame replaces what the ring held; later ones are added to it.
        float before = end > frame ? sample.load(std::memory_order_relaxed) : 0;
        sample.store(before + (block.left[i] + block.right[i]) / 2, std::memory_order_relaxed);
    }
    _end.store(frame + SoundBlock::Frames, std::memory_order_release);
}

} // namespace engine
