/*
 * Times the missions screen with a far longer list than the sample's: once for filling the list
 * alone, once for opening the whole screen. The fixture writes a set of tables as plain files,
 * adds the missions to one of them and points the table loader there. Both benchmarks open the
 * screen once before they measure.
 */
#include "benchmarks/SampleGame.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/missions/MissionTopView.h"
#include "engine/core/Scene.h"
#include "engine/storage/Files.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/MasterClass.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {
namespace {

/// The sample game with 1,000 more daily missions.
class ManyMissions : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        using namespace Zarodor::AssetManagement;
        const std::filesystem::path folder = Folders::PersistentData() / "PlainTables";
        // The loader is pointed at this folder below, so it needs the other tables too, not just
        // the changed one. A table without bytes is skipped.
        for (const auto& [name, type] : MasterClass::All())
            if (const auto bytes = MasterLoader::LoadBytes(name))
                WriteFileSafely(folder / (std::string(name) + ".msgpack"), *bytes);

        OrderedMap<int, MissionDetailMaster> missions;
        for (const auto& row : MissionDetailMaster::GetList())
            missions[row->Id] = *row;
        // The ids run from 1,000,000 to 1,000,999, and each copy of the mission gets its own id as
        // its condition value.
        for (int id = 1'000'000; id < 1'001'000; ++id) {
            missions[id] = *MissionDetailMaster::Get(203);
            missions[id].Id = id;
            missions[id].ConditionValues = {id};
        }
        // Replaces the copy that the first loop wrote, so it has to come after it.
        WriteFileSafely(folder / "MissionDetailMaster.msgpack", ToMessagePack(missions));
        MasterLoader::SetUsePlain(true);
        MasterLoader::SetDirectoryName("PlainTables/");
        // Tables that were read before the switch would otherwise still be served from the cache.
        MasterLoader::ClearCacheAll();
    }
    void TearDown(benchmark::State& state) override {
        SampleGame::TearDown(state);
        // The setting is the loader's own and would outlast this fixture.
        Zarodor::AssetManagement::MasterLoader::SetUsePlain(false);
    }

    void Open() {
        Run(SceneManager::LoadSceneAsync<MissionTopPresenter>([](MissionTopPresenter& screen) {
            return screen.InitializeAsync(std::make_shared<MissionTopPresenter::Context>());
        }));
    }
};

/// The budget is 100 ms: from the tap on a category until its list is there, with the server's share.
BENCHMARK_DEFINE_F(ManyMissions, OpenList)(benchmark::State& state) {
    Open();
    const Ptr<MissionTopView> view = Scenes::Find<MissionTopView>();
    for (auto _ : state)
        Run(view->SetMissionDetailAsync(MissionCategory::Daily));
}
BENCHMARK_REGISTER_F(ManyMissions, OpenList)->Unit(benchmark::kMillisecond);

/// The whole work of opening the screen, with its ten calls.
BENCHMARK_DEFINE_F(ManyMissions, OpenScreen)(benchmark::State& state) {
    Open(); // loads the shared modules and pictures
    for (auto _ : state)
        Open();
}
BENCHMARK_REGISTER_F(ManyMissions, OpenScreen)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
