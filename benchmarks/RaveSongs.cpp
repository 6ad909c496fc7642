/*
 * Measures how long the song list of a rave takes to open and to follow a change of filter when
 * the player has many recordings. The fixture puts the recordings straight into the local server's
 * state, then loads the list once through the client, so both benchmarks begin with the screen
 * open.
 */
#include "benchmarks/ManySongs.h"
#include "client/api/ApiClient.h"
#include "client/scenes/events/rave/music/EventRaveMusicSelectPresenter.h"
#include "client/scenes/events/rave/music/RaveMusicSelectModel.h"
#include "engine/core/Scene.h"
#include "localserver/features/rave/Rave.h"
#include "shared/services/IEventRaveService.h"

namespace Zav {
namespace {

/// 1,000 recordings for a rave.
class ManyRecordings : public ManySongs {
  public:
    void SetUp(benchmark::State& state) override {
        ManySongs::SetUp(state);
        server->GoToEvent("rave");
        server->EditPlayer(1, [](LocalServer::Player& player) {
            auto& recordings = LocalServer::GetRaveState(player, *EventMaster::Get(Event)).recordings;
            // The remainder varies the first value from row to row: ids 977 apart share one, as
            // 977 and 1954 both give 0.
            for (int id = FirstId; id < FirstId + Count; ++id)
                recordings[id] = {id % 977, player.now};
        });
        // The first answer sets the game's clock.
        Run(ApiClient::Create<IEventRaveService>().GetTutorialPhaseAsync());
        // Must follow the edit of the player, so that the list is loaded with the recordings.
        // ChangeFilter looks for its panel in this screen.
        OpenList();
    }

    void OpenList() { Run(EventRaveMusicSelectPresenter::LoadAsync(Event, Club, std::nullopt)); }

  private:
    static constexpr int Event = 7, Club = 7;
};

/// The budget is 100 ms, with the server's two answers.
BENCHMARK_DEFINE_F(ManyRecordings, Open)(benchmark::State& state) {
    for (auto _ : state)
        OpenList();
}
BENCHMARK_REGISTER_F(ManyRecordings, Open)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The budget is 4 ms, from the tap on a filter to the filled rows.
BENCHMARK_DEFINE_F(ManyRecordings, ChangeFilter)(benchmark::State& state) {
    const auto panel = Scenes::FindAll<RaveMusicSortFilterView>(true).front();
    // The enum's value serves as an index, so the panels must stand in the order of the enum.
    const auto unit = panel->GetComponentsInChildren<CheckBoxPanel>()
                          .at(size_t(MusicRaveFilterType::Unit))
                          ->GetComponentsInChildren<CheckBox>();
    for (size_t turn = 0; auto _ : state) {
        // Takes box 1, then 0, then 1 again, so each round turns on another box than the round
        // before.
        unit.at(++turn % 2)->SetIsOn(true);
        application->RunFrame();
    }
}
BENCHMARK_REGISTER_F(ManyRecordings, ChangeFilter)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
