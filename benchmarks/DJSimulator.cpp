/*
 * Measures two parts of the DJ features: the frame time of a room full of guests, and how exactly
 * two songs meet in a mix. The second is a check of precision rather than speed. It puts click
 * tracks in place of two songs, records the mixer while the mix plays, and compares the clicks in
 * the recording.
 */
#include "benchmarks/SampleGame.h"
#include "client/scenes/djsimulator/room/DJSimulatorAudienceManager.h"
#include "client/scenes/medley/MixTestSoundManager.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"
#include "shared/masters/MusicMaster.h"
#include "tests/support/ClickSongs.h"

using namespace Zav;

namespace {

using DJSimulator = SampleGame;

/// The game's side of a frame of a DJ room with 200 guests, who all wave. The budget is 0.5 ms.
BENCHMARK_DEFINE_F(DJSimulator, FullRoomFrame)(benchmark::State& state) {
    const auto parts = Run(Template::LoadAsync<DJSimulatorAudienceManager>("scenes/djsimulator/room/parts/Guests"));
    auto& guests = parts->Instantiate<DJSimulatorAudienceManager>(nullptr);
    Run(guests.InitializeAsync());
    // Colours alternate and four animations take turns: seat 5 gets colour 2 and animation 1.
    for (int seat = 0; seat < 200; ++seat) {
        guests.AddUser(seat);
        guests.SetData(seat, {.ColorIndex = 1 + seat % 2, .AnimationIndex = seat % 4});
    }
    // The guests have 300 untimed frames to settle in before the measurement.
    for (int i = 0; i < 300; ++i)
        application->RunFrame();
    for (auto _ : state) {
        RunPaintedFrame();
    }
}
BENCHMARK_REGISTER_F(DJSimulator, FullRoomFrame)->Unit(benchmark::kMillisecond);

/// How far the beats of two songs are apart in a recorded mix. `milliseconds` must stay below 5.
BENCHMARK_DEFINE_F(DJSimulator, Beats)(benchmark::State& state) {
    const auto rows = MusicMaster::Where([](auto& row) { return !row->IsLesson(); }).ToList();
    // Writes a click track at the given tempo, makes it the sound of an existing song, and returns
    // a mix entry that plays a part of it.
    const auto part = [&](size_t song, int bpm) {
        const auto file = Folders::TemporaryCache() / std::to_string(song);
        ClickSongs::Write(file, 20, bpm, int(song));
        // The old sheet has to go first, so that the song's name leads to the clicks.
        CueSheets::Remove(rows[song]->MusicFileName());
        CueSheets::Add(rows[song]->MusicFileName(), file);
        auto mix = std::make_shared<MusicMixMaster>();
        mix->MusicId = rows[song]->Id;
        // Plays beats 16 to 24, whatever the tempo: from 8 to 12 seconds at 120 beats per minute,
        // from 7.68 to 11.52 at 125.
        mix->StartTime = 16 * 60.f / float(bpm), mix->EndTime = 24 * 60.f / float(bpm);
        mix->StartTimeBpm = mix->EndTimeBpm = float(bpm);
        mix->EnableLongMixStart = mix->EnableLongMixEnd = true;
        return mix;
    };
    const auto first = part(0, 120), second = part(1, 125);
    auto& mixer = GameObject::Create("Mixer").AddComponent<MixTestSoundManager>();
    const auto file = Folders::TemporaryCache() / "heard.wav";
    int widest = 0;
    for (auto _ : state) {
        Mixer::Main().StartRecording(file);
        Run(mixer.PlayAsync(first, second, {}));
        // The recording ends before the file is read, so that the comparison sees all of it.
        Mixer::Main().StopRecording();
        for (int distance : ClickSongs::Compare(ReadFile(file)))
            widest = std::max(widest, distance);
    }
    state.counters["milliseconds"] = widest;
}
// The result is the counter and not the time, so one pass is enough.
BENCHMARK_REGISTER_F(DJSimulator, Beats)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
