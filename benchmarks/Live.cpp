#include "benchmarks/Allocations.h"
#include "benchmarks/SampleGame.h"
#include "client/api/ApiClient.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/multi/MultiLivePresenter.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/SoundManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Scene.h"
#include "engine/input/TouchScript.h"
#include "shared/services/ILiveService.h"
#include "tests/client/live/RobotPlayer.h"

#include <numeric>

using namespace Zav;

namespace {

constexpr int DensestChart = 1100035;

/// The CPU time of this thread so far.
double WorkedMicroseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e6 + double(time.tv_nsec) * 1e-3;
}

/// Somebody plays the densest chart without a mistake. Without a sound device, a frame includes mixing the sound.
class SampleLive : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        Run(ApiClient::Create<ILiveService>().UnlockVanticDifficultyAsync(DensestChart));
        Run(SceneManager::LoadSceneAsync<HomePresenter>());
    }

    /// Runs until the live is set up. Returns the number of frames. `prepare` runs when its modules are there.
    template <class Live = SingleLivePresenter> int Load(std::function<void()> prepare = [] {}) {
        SoundPlayer::SE().Play(OutgameSE::OK); // the tap on the start button
        auto startInfo = LiveStartInfo::CreateMock();
        startInfo->Charts = {ChartModel::Create(ChartMaster::Get(DensestChart))};
        startInfo->IsMulti = std::is_same_v<Live, MultiLivePresenter>;
        auto isLoaded = std::make_shared<bool>();
        SceneManager::LoadSceneAsync<Live>([=](Live& screen) {
            return Hold([=, screen = Ptr(&screen)](Held) -> Task<> {
                prepare();
                co_await screen->InitializeAsync(startInfo);
                *isLoaded = true;
            });
        }).Forget();
        int frames = 0;
        for (; !*isLoaded; ++frames) {
            if (frames > 1000)
                throw Error("the live does not begin");
            RunPaintedFrame();
        }
        return frames;
    }

    using Receive = std::function<void(int frame)>;

    /// The microseconds of each frame, from the start of the music to the last note, with what `receive` does before
    /// it.
    std::vector<double> PlaySong(const Receive& receive = [](int) {});
    /// Loads the song in a room with three others. Returns what comes from there: their scores, every half a second.
    Receive LoadRoom();
    void Leave() { Run(Scenes::Find<LiveMainPresenter>()->ExitLive()); }

    long allocated = 0, allocatingFrames = 0; ///< during songs
};

std::vector<double> SampleLive::PlaySong(const Receive& receive) {
    const auto notes = Scenes::Find<NoteManager>();
    const auto sound = Scenes::Find<SoundManager>();
    const auto script = Folders::TemporaryCache() / "touches.txt";
    RobotPlayer(*notes->ChartDataList().front()).Write(script);
    TouchScript::Start(script);

    std::vector<double> times;
    times.reserve(20'000);
    while (times.empty() || notes->ChartRemainingTime() > 0.1f) {
        const long before = allocations;
        const double start = WorkedMicroseconds();
        receive(int(times.size()));
        RunPaintedFrame();
        if (sound->IsFinished()) // not yet begun
            continue;
        times.push_back(WorkedMicroseconds() - start);
        if (times.size() > 2) { // without a sound device, the first frames open the music's file
            allocated += allocations - before;
            allocatingFrames += allocations != before;
        }
    }
    return times;
}

SampleLive::Receive SampleLive::LoadRoom() {
    using Events = IMultiLiveHubReceiver;
    constexpr int FramesBetweenScores = 30;
    auto room = std::make_shared<Ptr<MultiConnectionHolderModule>>();
    const auto tell = [room](auto event, const auto&... arguments) {
        (*room)->Receiver->Receive(HubFrame::Event(event, arguments...));
    };
    Load<MultiLivePresenter>([=] {
        *room = Scenes::Find<MultiConnectionHolderModule>();
        (*room)->Master = MultiRoomMaster::Get(100);
        (*room)->CreateMockUsers();
        for (const RoomUser& user : (*room)->Users)
            tell(&Events::OnSelectDifficulty, user.Id, std::vector{DensestChart});
        tell(&Events::OnAllUserDifficultySelected, std::vector{ChartMaster::Get(DensestChart)->MusicPrimaryKey});
    });
    tell(&Events::OnBeginLive, MultiLiveStartResponse{.PlayIdx = 1, .DelayMilliseconds = 500});
    return [=](int frame) {
        if (frame % FramesBetweenScores == 0)
            for (size_t seat = 1; seat < (*room)->Users.size(); ++seat)
                tell(&Events::OnReceiveLiveInfo, (*room)->Users[seat].Id, ScoreData{.Score = frame * int(100 + seat)});
    };
}

double Mean(const std::vector<double>& times) { return std::reduce(times.begin(), times.end()) / double(times.size()); }

// The mean of the frames. The other times of frames are microseconds too. On a display, each frame of loading lasts a
// sixtieth of a second at least.
BENCHMARK_DEFINE_F(SampleLive, Frame)(benchmark::State& state) {
    const auto begin = std::chrono::steady_clock::now();
    state.counters["load frames"] = Load();
    state.counters["load ms"] =
        std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    std::vector<double> times;
    for (auto _ : state) {
        times = PlaySong();
        state.SetIterationTime(Mean(times) * 1e-6);
    }
    state.counters["first"] = times.front();
    std::ranges::sort(times);
    state.counters["99%"] = times[times.size() * 99 / 100];
    state.counters["worst"] = times.back();
    state.counters["frames"] = double(times.size());
    state.counters["allocating frames"] = double(allocatingFrames);
    state.counters["allocations"] = double(allocated);
    state.counters["combo"] = Scenes::Find<LiveMainPresenter>()->LiveModel->ToScoreData().MaxCombo;
}
BENCHMARK_REGISTER_F(SampleLive, Frame)
    ->Name("Live: a frame")
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime()
    ->Iterations(1);

/// The shortest time of each frame, of several plays of a song. That leaves out what disturbs a single play.
class ShortestFrames {
  public:
    void Add(std::vector<double> times) {
        if (_times.empty())
            return _times.swap(times);
        _times.resize(std::min(_times.size(), times.size()));
        std::ranges::transform(_times, times, _times.begin(), [](double a, double b) { return std::min(a, b); });
    }
    double Mean() const { return ::Mean(_times); }

  private:
    std::vector<double> _times;
};

/// What three others add to each frame. The noise is the difference between two halves of the plays alone.
BENCHMARK_DEFINE_F(SampleLive, RoomCost)(benchmark::State& state) {
    constexpr int Pairs = 3;
    std::array<ShortestFrames, 2> alone;
    ShortestFrames together;
    for (auto _ : state) {
        for (int i = 0; i < Pairs; ++i) {
            for (ShortestFrames& half : alone) {
                Load();
                half.Add(PlaySong());
                Leave();
            }
            const Receive receive = LoadRoom();
            together.Add(PlaySong(receive));
            Leave();
        }
        const double more = together.Mean() - (alone[0].Mean() + alone[1].Mean()) / 2;
        state.SetIterationTime(std::max(more, 0.0) * 1e-6);
        state.counters["noise"] = std::abs(alone[0].Mean() - alone[1].Mean());
        state.counters["alone"] = alone[0].Mean();
    }
}
BENCHMARK_REGISTER_F(SampleLive, RoomCost)
    ->Name("Live: what a room adds to a frame")
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime()
    ->Iterations(1);

} // namespace
