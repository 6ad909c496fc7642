#include "benchmarks/SampleGame.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/player/Player.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/scenes/fanactivity/VadozaderCharacterTopPresenter.h"
#include "client/scenes/fanactivity/VadozaderSupporterViews.h"

namespace Zav {
namespace {

class FanActivity : public SampleGame {
  public:
    /// A member's page with 1,000 supporters.
    void OpenMember() {
        VadozaderSaveData::Load().SaveSelectedCharacterId(1);
        Run(SceneManager::LoadSceneAsync<VadozaderCharacterTopPresenter>());
        std::vector<VadozaderUserRankingData> supporters;
        for (int rank = 1; rank <= 1000; ++rank)
            supporters.push_back({Player::Data()->Profile, 1001 - rank, rank});
        Scenes::Find<VadozaderUserRankingList>()->SetList(std::move(supporters));
    }
};

/// The budget is 100 ms, besides the fades.
BENCHMARK_DEFINE_F(FanActivity, OpenMember)(benchmark::State& state) {
    OpenMember(); // loads the shared modules and pictures
    for (auto _ : state)
        OpenMember();
}
BENCHMARK_REGISTER_F(FanActivity, OpenMember)->Unit(benchmark::kMillisecond);

/// The budget is 1 ms a frame.
BENCHMARK_DEFINE_F(FanActivity, ScrollSupporters)(benchmark::State& state) {
    constexpr float Speed = 60;
    OpenMember();
    const Ptr<VadozaderUserRankingList> list = Scenes::Find<VadozaderUserRankingList>();
    for (float position = 0; auto _ : state) {
        list->ScrollTo(position += Speed, {});
        application->RunFrame();
    }
}
BENCHMARK_REGISTER_F(FanActivity, ScrollSupporters)->Unit(benchmark::kMillisecond);

/// The strip may delay the screen by 5 ms: compare with an argument of 1, for a rehearsal, which has no strip.
BENCHMARK_DEFINE_F(FanActivity, OpenDeckSelection)(benchmark::State& state) {
    const auto live = LiveStartInfo::CreateMock();
    live->IsRehearsal = state.range(0) != 0;
    const auto open = [&] {
        Run(SceneManager::LoadSceneAsync<LiveDeckSelectPresenter>(
            [live](LiveDeckSelectPresenter& screen) { return screen.InitializeAsync(live); }));
    };
    open();
    for (auto _ : state)
        open();
}
BENCHMARK_REGISTER_F(FanActivity, OpenDeckSelection)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
