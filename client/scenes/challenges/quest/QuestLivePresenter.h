#pragma once
#include "client/Namespace.h"
#include "framework/scene/IModule.h"

namespace Zav {

struct LiveStartInfo;

/// The screen of a live that was started from a tour's map.
class QuestLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    using ModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo>) { NotBuilt("the live of a quest"); }
};

} // namespace Zav
