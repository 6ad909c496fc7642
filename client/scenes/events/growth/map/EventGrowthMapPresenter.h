#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The map of a running growth run.
class EventGrowthMapPresenter : public StandardSceneBase {
  public:
    static Task<> LoadAsync(EventMaster::Row event) {
        return SceneManager::LoadSceneAsync<EventGrowthMapPresenter>(
            [event](EventGrowthMapPresenter& screen) { return screen.InitializeAsync(event); });
    }

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);
};

} // namespace Zav
