#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

struct LiveStartInfo;

/// Chooses the difficulty of every song of a medley.
class MedleyDifficultySelectPresenter : public StandardSceneBase {
  public:
    /// Does not wait for the screen.
    static void Load(std::vector<int> /*musicIds*/, std::shared_ptr<LiveStartInfo> /*startInfo*/) {
        NotBuilt("the difficulties of a medley");
    }
};

} // namespace Zav
