#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The profile screen of any player.
class UserProfilePresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int64_t /*userId*/) { NotBuilt("the profile screen"); }
    bool IsShowingMyOwnProfile() const { NotBuilt("the profile screen"); }
};

} // namespace Zav
