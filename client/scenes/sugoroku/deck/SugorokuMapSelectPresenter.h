#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The maps of the board game.
class SugorokuMapSelectPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;
};

} // namespace Zav
