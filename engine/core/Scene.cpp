#include "engine/core/Scene.h"

#include <algorithm>

namespace engine {
namespace {

Ptr<Scene> home;

} // namespace

std::vector<Scene*> Scenes::scenes;

void Scene::OnDestroying() {
    while (!_roots.empty())
        _roots.back()->gameObject().Destroy();
    std::erase(Scenes::scenes, this);
}

Scene& Scenes::Add(std::string name) {
    scenes.push_back(new Scene(std::move(name)));
    return *scenes.back();
}

const std::vector<Scene*>& Scenes::All() { return scenes; }

Scene& Scenes::Home() {
    if (!home)
        home = new Scene("Home");
    return *home;
}

void Scenes::Shutdown() {
    while (!scenes.empty())
        scenes.back()->Destroy();
    if (home)
        home->Destroy();
}

} // namespace engine
