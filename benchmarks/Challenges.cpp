#include "benchmarks/SampleGame.h"
#include "client/data/player/Player.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "engine/scene/Template.h"
#include "shared/masters/QuestMapMaster.h"

namespace Zav {
namespace {

/// From the tap until a tour has faded in. The shared modules and pictures are loaded. The budget is 100 ms on the
/// game's side, besides the fades.
BENCHMARK_DEFINE_F(SampleGame, OpenTour)(benchmark::State& state) {
    Run(QuestMapPresenter::LoadAsync(QuestMapMaster::First()));
    for (auto _ : state)
        Run(QuestMapPresenter::LoadAsync(QuestMapMaster::First()));
}
BENCHMARK_REGISTER_F(SampleGame, OpenTour)->Unit(benchmark::kMillisecond);

/// The frame in which the cut-in of a card begins, with its voice. The budget is 4 ms.
BENCHMARK_DEFINE_F(SampleGame, BeginCutin)(benchmark::State& state) {
    constexpr size_t DeckSize = 16;
    std::vector<std::shared_ptr<Card>> deck;
    for (const auto& [id, card] : Player::Data()->Cards())
        if (deck.size() < DeckSize)
            deck.push_back(card);
    Template canvas(ParseTextTree("Stage\n  @Canvas\n", "stage"), "stage");
    canvas.Assemble(*AssetStore::BuiltIn());
    GameObject& stage = canvas.Instantiate();
    auto& cutins = AssetStore::BuiltIn()
                       ->Load<Template>("live/cutin/CardCutin")
                       ->Instantiate<TowerCutinManager>(&stage.transform());
    Run(cutins.InitializeAsync(deck, {}, {}));
    for (auto _ : state) {
        cutins.Play(LiveCutinManagerBase::NoCard, false);
        RunPaintedFrame();
    }
}
BENCHMARK_REGISTER_F(SampleGame, BeginCutin)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
