#pragma once
#include "engine/sound/CueSheet.h"
#include "engine/sound/SoundFile.h"

#include <cmath>

namespace Zav {

/// Songs that consist of clicks on their beats, in one ear each, so that two can be separated in a mix.
class ClickSongs {
  public:
    static constexpr int FramesPerMillisecond = SampleRate / 1000;

    static void Write(const std::filesystem::path& file, int seconds, int bpm, int ear) {
        constexpr int ClickLength = 10 * FramesPerMillisecond;
        std::vector<float> samples(size_t(seconds * SampleRate * 2));
        const int beat = SampleRate * 60 / bpm;
        for (int start = 0; start + ClickLength < seconds * SampleRate; start += beat)
            for (int i = 0; i < ClickLength; ++i)
                samples[size_t((start + i) * 2 + ear)] = 0.7f * float(std::sin(2 * Pi * 2000 * i / SampleRate));
        WriteCueSheet(file, {{.cue = {.id = 0}, .samples = std::move(samples)}});
    }

    /// The milliseconds at which clicks begin in an ear.
    static std::vector<int> Find(const std::string& wave, size_t ear) {
        constexpr float Audible = 0.02f;
        constexpr int Pause = 100;
        const auto decoder = SoundDecoder::Open({wave});
        std::vector<int> clicks;
        std::array<float, FramesPerMillisecond * 2> samples;
        for (int now = 0, last = -Pause; decoder->Read(samples.data(), FramesPerMillisecond) == FramesPerMillisecond;
             ++now) {
            float loudest = 0;
            for (size_t i = ear; i < samples.size(); i += 2)
                loudest = std::max(loudest, std::abs(samples[i]));
            if (loudest > Audible && now - std::exchange(last, now) >= Pause)
                clicks.push_back(now);
        }
        return clicks;
    }

    /// How far the clicks of two songs are apart, in milliseconds, for each pair of them that is played together.
    static std::vector<int> Compare(const std::string& wave) {
        constexpr int Together = 200;
        std::vector<int> distances;
        for (const std::vector<int> left = Find(wave, 0); int right : Find(wave, 1))
            for (int click : left)
                if (std::abs(click - right) < Together)
                    distances.push_back(std::abs(click - right));
        return distances;
    }
};

} // namespace Zav
