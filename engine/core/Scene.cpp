/*
 * Keeps the list of added scenes and, apart from it, a home scene created on first use; destroying
 * a scene destroys its roots, last one first.
 */
#include "engine/core/Scene.h"

#include <algorithm>

namespace engine {
namespace {

Ptr<Scene> home;

} // namespace

std::vector<Scene*> Scenes::scenes;

void Scene::OnDestroying() {
    while (!_roots.empty()) {
        Transform* root = _roots.back();
        root->gameObject().Destroy();
        if (!_roots.empty() && _roots.back() == root) // its own end led here, and continues when this returns
            _roots.pop_back();
    }
    std::erase(Scenes::scenes, this);
}

Scene& Scenes::Add() {
    scenes.push_back(new Scene());
    return *scenes.back();
}

const std::vector<Scene*>& Scenes::All() { return scenes; }

Scene& Scenes::Home() {
    // The handle turns false once the home scene is destroyed, so a later call creates a new one.
    if (!home)
        home = new Scene();
    return *home;
}

void Scenes::Shutdown() {
    while (!scenes.empty())
        scenes.back()->Destroy();
    if (home)
        home->Destroy();
}

} // namespace engine
