#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Shared {
struct DJSimulatorSetlistMaster;
}

namespace Zav {

/// The screen for choosing the deck for a DJ set.
class DJSimulatorDeckSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// Without a set list the player chooses the songs during the set.
    Task<> InitializeAsync(std::shared_ptr<const DJSimulatorSetlistMaster> /*setlist*/) {
        NotBuilt("the DJ simulator");
    }
};

} // namespace Zav
