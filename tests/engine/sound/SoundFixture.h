#pragma once
#include "engine/sound/CuePlayer.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace engine {

/// A mixer that is pulled by the test, and sounds to play on it.
class SoundFixture : public testing::Test {
  protected:
    SoundFixture() { std::filesystem::create_directories(folder); }
    ~SoundFixture() override { std::filesystem::remove_all(folder); }

    /// Stereo samples computed from the frame: left as given, right half as loud.
    template <class F> static std::vector<float> Wave(int frames, F left) {
        std::vector<float> samples;
        for (int i = 0; i < frames; ++i) {
            samples.push_back(float(left(i)));
            samples.push_back(float(left(i)) / 2);
        }
        return samples;
    }
    static std::vector<float> Sine(int frames, double frequency, double volume = 0.5) {
        return Wave(frames,
                    [=](int i) { return volume * std::sin(2 * std::numbers::pi * frequency * i / SampleRate); });
    }
    /// Noise in which every frame differs from its neighbours, so that positions can be identified.
    static std::vector<float> Noise(int frames) {
        uint32_t state = 1;
        return Wave(frames, [&](int) { return double((state = state * 1664525 + 1013904223) >> 16) / 131072 - 0.25; });
    }

    std::shared_ptr<const CueSheet> Sheet(const std::vector<CueSource>& cues, uint64_t key = 0) {
        auto file = folder / "test.cues";
        WriteCueSheet(file, cues, key);
        return CueSheet::Load(file, key);
    }
    std::shared_ptr<const CueSheet> Sheet(std::vector<float> samples) {
        return Sheet({{.cue = {.id = 0}, .samples = std::move(samples)}});
    }

    std::vector<float> Render(int frames) {
        std::vector<float> samples(size_t(frames) * 2);
        mixer.Render(samples.data(), frames);
        return samples;
    }

    /// The first frame that differs from what is expected, or -1.
    static int FirstDifference(std::span<const float> heard, std::span<const float> expected, float tolerance = 1e-4f) {
        for (size_t i = 0; i < expected.size(); ++i)
            if (i >= heard.size() || std::abs(heard[i] - expected[i]) > tolerance)
                return int(i / 2);
        return -1;
    }
    static float Loudness(std::span<const float> samples) {
        double power = 0;
        for (float sample : samples)
            power += double(sample) * sample;
        return float(std::sqrt(power / double(std::max<size_t>(samples.size(), 1))));
    }
    /// The largest step between two neighbouring samples of a channel.
    static float LargestStep(std::span<const float> samples) {
        float largest = 0;
        for (size_t i = 2; i < samples.size(); ++i)
            largest = std::max(largest, std::abs(samples[i] - samples[i - 2]));
        return largest;
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("sound" + std::to_string(getpid()));
    Mixer mixer;
};

} // namespace engine
