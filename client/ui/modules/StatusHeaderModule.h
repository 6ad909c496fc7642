#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

/// Shows what the player has.
class StatusHeaderModule : public FadeModuleBase {
  public:
    // Each until the next screen.
    void DisableButtons() { SetInteractable(false); }
    void SetInteractable(bool /*value*/) {}
};

} // namespace Zav
