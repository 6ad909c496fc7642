#include "client/app/ZavDebugStarter.h"
#include "client/boot/GlobalInitializer.h"
#include "client/data/account/LoginSaveData.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/app/Application.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "localserver/host/Server.h"
#include "tools/pack/Content.h"

#include <benchmark/benchmark.h>

namespace Zav {
namespace {

Ptr<Button> FindButton(std::string_view name) {
    for (const auto& button : Scenes::FindAll<Button>())
        if (button->gameObject().Name() == name && button->CanReact())
            return button;
    return nullptr;
}

/// The budget is 1 s besides the fades, which take no real time on the test clock. The player has been here before,
/// and the tables are read afresh as after a start of the program. The server's work is included.
void TapToHome(benchmark::State& state) {
    Application application({.headless = true});
    const std::filesystem::path content = "build/content";
    Packing::PackContent("content", content);
    GlobalInitializer::Initialize();
    copy(content / "files", Folders::PersistentData(), std::filesystem::copy_options::recursive);
    LocalServer::Server server({.home = Folders::Home() / "server", .content = content, .veteran = true});
    LoginSaveData::InitUrl = server.Url();

    auto runUntil = [&](auto isDone) {
        for (int frames = 0; !isDone(); application.RunFrame())
            if (++frames > 3600)
                throw Error("the game does not go on");
    };
    auto run = [&](Task<> task) { runUntil([&] { return task.IsDone(); }); };
    run(EnterGameAsync());
    run(SceneManager::LoadSceneAsync<HomePresenter>()); // today's first visit

    for (auto _ : state) {
        state.PauseTiming();
        run(SceneManager::LoadSceneAsync<TitlePresenter>());
        runUntil([] {
            if (const auto skip = FindButton("SkipButton"))
                skip->Click();
            return bool(FindButton("StartButton"));
        });
        Zarodor::AssetManagement::MasterLoader::ClearCacheAll();
        state.ResumeTiming();

        FindButton("StartButton")->Click();
        runUntil([] {
            return dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()) && !SceneManager::IsLoading();
        });
    }
}
BENCHMARK(TapToHome)
    ->Name("Start: from the tap on the title to home")
    ->UseRealTime()
    ->Iterations(5)
    ->Unit(benchmark::kSecond);

} // namespace
} // namespace Zav
