#include "benchmarks/SampleGame.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/ui/characters/Live2DCharacterManager.h"
#include "engine/core/Scene.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Canvas.h"

namespace Zav {
namespace {

using namespace Zarodor::Addons::Live2D;

/// The first episode of the main story, with its four characters. The iteration counts are fixed, because a second
/// story cannot start while one is running.
class SampleEpisode : public SampleGame {
  public:
    /// Runs until the script has created its characters. False if it never does.
    bool Open() {
        constexpr int MaxFrames = 600;
        AdvPlayer::PlayAsync({Episode{EpisodeCategory::Event, 101}}).Forget();
        for (int frame = 0; frame < MaxFrames && Characters().size() < Cast; ++frame)
            application->RunFrame();
        return Characters().size() >= Cast;
    }

    static constexpr size_t Cast = 4;

    static std::vector<Ptr<Live2DCharacterController>> Characters() {
        for (const auto& manager : Scenes::FindAll<Live2DCharacterManager>(true))
            if (auto characters = manager->CharacterControllers(); !characters.empty())
                return characters;
        return {};
    }
};

/// From the tap until the stage, the script, its sounds and its models are loaded. The budget is 500 ms.
BENCHMARK_DEFINE_F(SampleEpisode, Open)(benchmark::State& state) {
    for (auto _ : state)
        if (!Open())
            state.SkipWithError("the episode did not open");
}
BENCHMARK_REGISTER_F(SampleEpisode, Open)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The game's side of a frame of the running story, with four characters who move and speak. The budget is 0.5 ms.
BENCHMARK_DEFINE_F(SampleEpisode, FourCharactersFrame)(benchmark::State& state) {
    constexpr int FramesToFirstMessage = 900, FramesPerMotion = 300;
    if (!Open())
        return state.SkipWithError("the episode did not open");
    for (int frame = 0; frame < FramesToFirstMessage; ++frame)
        application->RunFrame();
    auto characters = Characters();
    characters.resize(Cast);
    for (const auto& character : characters) {
        character->ShowAsync(0).Forget();
        character->SetAutoLipSync(true);
    }
    for (int frame = 0; auto _ : state) {
        if (frame++ % FramesPerMotion == 0)
            for (const auto& character : characters)
                character->PlayAnimation("bounce_E@E_smile,shake_E@E_sad,lean_E@E_determined", true);
        application->RunFrame();
        for (const auto& character : characters)
            character->CrossFader->Live2DCharaCamera->Render();
        Canvas::PaintAll();
        Renderer::Discard();
    }
}
BENCHMARK_REGISTER_F(SampleEpisode, FourCharactersFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Zav
