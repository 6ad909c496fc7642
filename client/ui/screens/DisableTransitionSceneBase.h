#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Base of screens for editing something: only the back button leaves them, and it asks before changes are lost.
class DisableTransitionSceneBase : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

  protected:
    /// Whether there are unsaved changes.
    virtual bool IsChanged() const { return false; }
    /// The player is leaving. Override it if unsaved changes are kept while the player looks at a card.
    virtual void ForgetChanges() {}

  private:
    Task<> LeaveAsync();
};

} // namespace Zav
