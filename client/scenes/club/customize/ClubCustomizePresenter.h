#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Furnishes the player's club.
class ClubCustomizePresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("furnishing the club"); }
};

} // namespace Zav
