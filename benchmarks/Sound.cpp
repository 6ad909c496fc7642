/*
 * Measures how long the mixer needs for 10 ms of stereo sound: with 64 voices, with the same
 * voices and effects, and with one stretched song. MixVoices writes a looping cue, loads it and
 * lets the callback set up the effects and start the voices. Only the rendering is timed.
 */
#include "engine/sound/CuePlayer.h"
#include "engine/sound/effects/Echo.h"
#include "engine/sound/effects/Reverb.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// 10 ms of sound with so many voices that play for ever.
void MixVoices(benchmark::State& state, int seconds, auto prepare) {
    auto file = std::filesystem::temp_directory_path() / "bench.cues";
    // Two samples for each frame, one per channel, whereas loopEnd below counts frames and has no
    // factor of 2.
    std::vector<float> samples(size_t(seconds) * SampleRate * 2);
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = 0.01f * std::sin(float(i) / 20);
    WriteCueSheet(file, {{.cue = {.id = 0, .loopEnd = seconds * SampleRate}, .samples = std::move(samples)}});
    Mixer mixer;
    CuePlayer player(mixer);
    player.SetCue(CueSheet::Load(file), 0);
    std::filesystem::remove(file);
    prepare(mixer, player);

    // 480 frames last 10 ms at 48,000 frames per second.
    std::array<float, 480 * 2> output;
    for (auto _ : state)
        mixer.Render(output.data(), 480);
}

void StartAll(CuePlayer& player) {
    for (int i = 0; i < 64; ++i) {
        // Spreads the voices from -45 to 45 in steps of 15: voice 0 gets -45, voice 6 gets 45, and
        // voice 7 begins again at -45.
        player.SetPan(float(i % 7) * 15 - 45);
        player.Start();
    }
}

void Voices64For10Ms(benchmark::State& state) {
    MixVoices(state, 1, [](Mixer&, CuePlayer& player) { StartAll(player); });
}
BENCHMARK(Voices64For10Ms)->Unit(benchmark::kMicrosecond);

void Voices64AndEffectsFor10Ms(benchmark::State& state) {
    MixVoices(state, 1, [](Mixer& mixer, CuePlayer& player) {
        for (std::string bus : {"a", "b", "c", "d"})
            mixer.Bus(bus).Get<Echo>().Set({});
        mixer.Bus("e").Get<Reverb>().Set({});
        player.SetSend("e", 0.2f);
        StartAll(player);
    });
}
BENCHMARK(Voices64AndEffectsFor10Ms)->Unit(benchmark::kMicrosecond);

void StretchedSongFor10Ms(benchmark::State& state) {
    MixVoices(state, 10, [](Mixer&, CuePlayer& player) {
        player.SetTempo(1.05f);
        player.StartStretched();
    });
}
BENCHMARK(StretchedSongFor10Ms)->Unit(benchmark::kMicrosecond);

} // namespace
