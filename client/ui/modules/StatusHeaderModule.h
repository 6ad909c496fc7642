#pragma once
#include "client/ui/modules/NavigationUIModule.h"

namespace Zav {

/// Shows what the player has.
class StatusHeaderModule : public NavigationUIModule {
  public:
    // Each until the next screen.
    void DisableButtons() { SetInteractable(false); }
    void SetInteractable(bool /*value*/) {}
};

} // namespace Zav
