/*
 * Measures a frame with eight animated characters, from their update to the triangles handed to
 * the renderer, without showing anything. A loader that reads models from a bundle packed in
 * memory takes the place of the usual one, and a small stage built from text holds the manager
 * that creates the characters. Each round runs a frame, renders the characters' cameras, paints
 * the canvases, reads the triangle count and throws the drawing away.
 */
#include "client/ui/characters/Live2DAssetLoader.h"
#include "client/ui/characters/Live2DCharacterManager.h"
#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/AssetBundle.h"
#include "engine/scene/PackedFiles.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace Zarodor::Addons::Live2D;

namespace {

/// The sample game's models, straight from the content folder.
class SampleModels final : public Zarodor::AssetManagement::IAssetLoader {
  public:
    SampleModels() {
        // Packs the folder once, in memory. The prefix given here must match the one in
        // LoadAssetAsync, or no model is found.
        BundleWriter writer;
        writer.AddFolder("content/bundles/models", "Assets/AssetBundles/");
        _bundle = std::make_shared<AssetBundle>(std::make_shared<PackedFiles>(writer.Pack(), "models"));
    }
    // The task returned is already done, so loading a model waits for no file or network.
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override {
        return Done(_bundle->Load({request.type, "Assets/AssetBundles/puppets/" + request.path}));
    }

  private:
    std::shared_ptr<AssetBundle> _bundle;
};

/// The game's side of a frame with eight characters who move and speak: drivers, deformation, and the triangles of
/// their cameras and displays. The budget is 0.3 ms.
void EightCharactersFrame(benchmark::State& state) {
    Application application{{.headless = true}};
    const auto loader = std::make_shared<SampleModels>();
    // Set before the first character is requested, so that all eight come from this loader.
    Live2DAssetLoader::SetLoader(loader);
    Template stage(ParseTextTree("Stage\n  @Canvas\n  @Live2DCharacterManager  characterDisplayBase=Display\n"
                                 "  Display  size=[1280, 1280]  off\n    @RawImage\n",
                                 "stage"),
                   "stage");
    stage.Assemble(*AssetStore::BuiltIn());
    auto& manager = stage.Instantiate<Live2DCharacterManager>();
    // Nobody waits for these tasks; the frame that follows lets them finish, and the count below
    // tells whether they did.
    for (const std::string name : {"ilka", "teo", "oona", "bas", "nerys", "kaz", "sivan", "dario"})
        manager.CreateCharacterAsync(name, name + "_stage", "OutgameSE").Forget();
    application.RunFrame();

    const auto characters = manager.CharacterControllers();
    // With fewer characters the frame would look cheaper than it is, so the benchmark reports an
    // error instead of a time.
    if (characters.size() != 8)
        return state.SkipWithError("the models did not load");
    for (const auto& character : characters) {
        character->ShowAsync(0).Forget();
        character->SetAutoLipSync(true);
    }
    int frame = 0;
    for (auto _ : state) {
        // Starts the animations in frames 0, 300, 600 and so on, so that a long run does not end
        // up measuring characters at rest.
        if (frame++ % 300 == 0)
            for (const auto& character : characters)
                character->PlayAnimation("bounce_E@E_smile,shake_E@E_sad,lean_E@E_determined", true);
        application.RunFrame();
        for (const auto& character : characters)
            character->CrossFader->Live2DCharaCamera->Render();
        Canvas::PaintAll();
        // Must be read before Discard, which drops what is waiting. The counter keeps the value of
        // the last round.
        state.counters["triangles"] = Renderer::Waiting().triangles;
        Renderer::Discard();
    }
}
BENCHMARK(EightCharactersFrame)->Unit(benchmark::kMicrosecond);

} // namespace
