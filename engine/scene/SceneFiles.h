#pragma once
#include "engine/core/Scene.h"
#include "engine/core/Task.h"

namespace engine {

/// Scenes from files: "Home" lies in Scenes/Home.scene.
class SceneFiles {
  public:
    /// Adds the scene beside those that are there, also when one of this name is among them. With `root`, one of its
    /// root objects has a component of this class, and no file is needed, see `Template`. `frame` is the template that
    /// such a scene is made of.
    static Task<Ptr<Scene>> LoadAsync(std::string name, const ComponentClass* root = nullptr,
                                      std::string frame = "Parts/Screen");

    /// Destroys the scene; done when its memory is free.
    static Task<> UnloadAsync(Ptr<Scene> scene);
};

} // namespace engine
