/*
 * Turns scene templates into live scenes: a load reads a template from the built-in store, fits it
 * with a root component if a class is given, and copies its objects into a new scene.
 */
#include "engine/scene/SceneFiles.h"

#include "engine/scene/Template.h"

namespace engine {

Task<Ptr<Scene>> SceneFiles::LoadAsync(std::string name, const ComponentClass* root, std::string frame) {
    return Hold([name = std::move(name), root, frame = std::move(frame)](Held) -> Task<Ptr<Scene>> {
        std::shared_ptr<const Template> text = co_await AssetStore::BuiltIn()->LoadAsync<Template>("Scenes/" + name);
        if (root)
            text = text ? Template::WithRoot(std::move(text), *root) : Template::GenerateForScene(*root, frame, name);
        if (!text)
            throw Error("there is no scene " + name);
        // Comes after the check, so that a missing file leaves no empty scene behind.
        Scene& scene = Scenes::Add();
        text->AddTo(scene);
        co_return scene;
    });
}

void SceneFiles::Preload(std::string name) {
    Hold([name = std::move(name)](Held) -> Task<> {
        try {
            co_await AssetStore::BuiltIn()->LoadAsync<Template>("Scenes/" + name);
        } catch (const Error&) {
            // `LoadAsync` reports it.
        }
    }).Forget();
}

Task<> SceneFiles::UnloadAsync(Ptr<Scene> scene) {
    if (scene)
        scene->Destroy();
    // Waits for a frame even when there was no scene.
    co_await NextFrame();
}

} // namespace engine
