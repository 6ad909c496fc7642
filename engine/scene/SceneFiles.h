#pragma once
#include "engine/core/Scene.h"
#include "engine/core/Task.h"

namespace engine {

/// Loads scenes from files: "Home" is "Scenes/Home".
class SceneFiles {
  public:
    /// Adds the scene to the loaded ones, even if the same file is loaded already. With `root`, a root object gets a
    /// component of this class and the file is optional (see `Template`); `frame` is then the template of the generated
    /// scene.
    static Task<Ptr<Scene>> LoadAsync(std::string name, const ComponentClass* root = nullptr,
                                      std::string frame = "Parts/Screen");

    /// Begins to read a scene's file and all that it refers to, so that several scenes load side by side.
    static void Preload(std::string name);

    /// Destroys the scene; completes when its memory is freed.
    static Task<> UnloadAsync(Ptr<Scene> scene);
};

} // namespace engine
