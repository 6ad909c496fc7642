#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/events/rave/battle/RaveData.h"

namespace Zav {

/// Shows a battle that the server has decided: the cut-in, the votes and the results. The points are spent by then, so
/// every failure on the way leads to the last results.
Task<> ShowRaveBattleAsync(std::shared_ptr<RaveData> data);
/// Opens the last results at once.
Task<> LoadRaveResultsAsync(std::shared_ptr<RaveData> data);

/// Awaits a picture that may stay away: a failure is logged, and its place stays empty.
Task<> OrLeaveEmptyAsync(Task<> picture);

/// Base of the screens of a battle, which pass its record on. They are not on the back stack.
class RaveMainPresenterBase : public FadeModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<RaveData> raveData) {
        _data = std::move(raveData);
        return InitializeInternalAsync();
    }
    template <class Screen> static Task<> LoadAsync(std::shared_ptr<RaveData> data) {
        return OpenScreenAsync<Screen>(data);
    }

  protected:
    virtual Task<> InitializeInternalAsync() = 0;
    /// Runs a part of the battle. After a failure the player reads why, and the last results open.
    Task<> RunAsync(std::function<Task<>()> part);

    std::shared_ptr<RaveData> _data;
};

} // namespace Zav
