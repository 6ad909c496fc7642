#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// A screen on which the player decides something: only the back button leads away from it, and it asks before changes
/// are lost.
class DisableTransitionSceneBase : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

  protected:
    /// Whether there is something to lose.
    virtual bool IsChanged() const { return false; }

  private:
    Task<> LeaveAsync();
};

} // namespace Zav
