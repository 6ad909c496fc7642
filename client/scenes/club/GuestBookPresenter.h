#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The guest book of a club.
class GuestBookPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int64_t /*userId*/) { NotBuilt("the guest book"); }
};

} // namespace Zav
