/*
 * Measures what a frame of the drawn game costs the whole process, once on a screen at rest and
 * once in the middle of a song. Each benchmark brings the game to the wanted state with unmeasured
 * frames, then hands over to a shared routine that times frames by the process's CPU clock. The
 * same routine afterwards times sixty more frames with the tile hashes cleared, as a second figure
 * to compare.
 */
#include "benchmarks/SampleGame.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/SoundManager.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/input/TouchScript.h"
#include "tests/client/live/RobotPlayer.h"

#include <ctime>

// The CPU time of a frame on all cores together, with software rendering.

namespace Zav {
namespace {

double WorkedSeconds() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

class DrawnGame : public SampleGame {
  public:
    DrawnGame() {
        options.draw = true;
        options.width = 1280;
        options.height = 720;
    }
    // Runs the frames of that many seconds at sixty a second, unmeasured: 5 gives 300 frames.
    void Wait(double seconds) {
        for (int frames = int(seconds * 60); frames > 0; --frames)
            application->RunFrame();
    }
    void Measure(benchmark::State& state) {
        for (auto _ : state)
            state.SetIterationTime(RunMeasuredFrame());
        double whole = 0;
        constexpr int Frames = 60;
        for (int i = 0; i < Frames; ++i) {
            // The hashes are zeroed before each of the sixty frames, not just once, because a
            // drawn frame may store new ones.
            std::ranges::fill(Screen::Target()->TileHashes(), 0);
            whole += RunMeasuredFrame();
        }
        state.counters["ms if drawn whole"] = whole / Frames * 1000;
    }
    double RunMeasuredFrame() {
        const double before = WorkedSeconds();
        application->RunFrame();
        return WorkedSeconds() - before;
    }
    void OpenLive() {
        auto startInfo = LiveStartInfo::CreateMock();
        startInfo->Charts = {ChartModel::Create(ChartMaster::Get(1100033))};
        SceneManager::LoadSceneAsync<SingleLivePresenter>([=](SingleLivePresenter& screen) {
            return screen.InitializeAsync(startInfo);
        }).Forget();
    }
};

BENCHMARK_DEFINE_F(DrawnGame, StillScreen)(benchmark::State& state) {
    Run(SceneManager::LoadSceneAsync<HomePresenter>());
    auto startInfo = LiveStartInfo::CreateMock();
    Run(SceneManager::LoadSceneAsync<LiveDeckSelectPresenter>(
        [=](LiveDeckSelectPresenter& screen) { return screen.InitializeAsync(startInfo); }));
    Wait(5);
    Measure(state);
}
BENCHMARK_REGISTER_F(DrawnGame, StillScreen)
    ->Name("Drawn: a frame of the deck selection")
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(120);

BENCHMARK_DEFINE_F(DrawnGame, Song)(benchmark::State& state) {
    Run(SceneManager::LoadSceneAsync<HomePresenter>());
    OpenLive();
    Ptr<SoundManager> sound;
    // The load was started without waiting for it, so these frames carry it on. The pointer is
    // empty until the sound manager exists, and the sound also counts as finished before the music
    // begins.
    while (!sound || sound->IsFinished()) {
        application->RunFrame();
        sound = Scenes::Find<SoundManager>();
    }
    const auto script = Folders::TemporaryCache() / "touches.txt";
    // The touches are made from the notes of the loaded chart, so this has to follow the loop
    // above.
    RobotPlayer(*Scenes::Find<NoteManager>()->ChartDataList().front()).Write(script);
    TouchScript::Start(script);
    Wait(15);
    Measure(state);
}
BENCHMARK_REGISTER_F(DrawnGame, Song)
    ->Name("Drawn: a frame of a song")
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(600);

} // namespace
} // namespace Zav
