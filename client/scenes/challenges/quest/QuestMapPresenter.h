#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/QuestMapMaster.h"

namespace Zav {

/// The map of a tour.
class QuestMapPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(QuestMapMaster::Row /*map*/) { NotBuilt("the map of a tour"); }
};

} // namespace Zav
