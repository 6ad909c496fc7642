#pragma once
#include "engine/core/GameObject.h"

#include <vector>

namespace engine {

/// A tree of objects that is loaded and unloaded as a whole.
class Scene final : public Object {
  public:
    const std::vector<Transform*>& Roots() const { return _roots; }

  private:
    friend class GameObject;
    friend class Scenes;
    friend class Transform;

    Scene() = default;
    void OnDestroying() override;

    std::vector<Transform*> _roots;
};

/// The loaded scenes.
class Scenes {
  public:
    /// Appends an empty scene.
    static Scene& Add();
    /// Destroys the scene with everything in it.
    static void Unload(Scene& scene) { scene.Destroy(); }

    /// In the order in which they were added, without the home scene.
    static const std::vector<Scene*>& All();

    /// The scene of parentless and surviving objects. It is never unloaded.
    static Scene& Home();

    /// The first component of a type in all scenes, in their order, the home scene last.
    template <class T> static Ptr<T> Find(bool includeInactive = false) {
        Ptr<T> result;
        VisitRoots([&](GameObject& root) {
            result = root.GetComponentInChildren<T>(includeInactive);
            return !result;
        });
        return result;
    }
    template <class T> static std::vector<Ptr<T>> FindAll(bool includeInactive = false) {
        std::vector<Ptr<T>> result;
        VisitRoots([&](GameObject& root) {
            for (auto& found : root.GetComponentsInChildren<T>(includeInactive))
                result.push_back(found);
            return true;
        });
        return result;
    }

    /// Destroys everything, for the end of the program and of tests.
    static void Shutdown();

    template <class F> static void VisitRoots(F&& call) {
        for (Scene* scene : All())
            for (Transform* root : scene->Roots())
                if (!call(root->gameObject()))
                    return;
        for (Transform* root : Home().Roots())
            if (!call(root->gameObject()))
                return;
    }

  private:
    friend class Scene;
    static std::vector<Scene*> scenes;
};

} // namespace engine
