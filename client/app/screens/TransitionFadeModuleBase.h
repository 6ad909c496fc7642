#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/app/screens/Shutter.h"

namespace Zav {

/// Base of screens that can be covered while they change: cover the old one or the new one, and the rest follows. A
/// screen that is not covered just fades. The cover is made of `Parts/Shutter`.
class TransitionFadeModuleBase : public FadeModuleBase {
  public:
    static constexpr float TransitTime = 0.3f; ///< seconds

    Task<> FinishOpenAsync() override;
    Task<> CloseAsync() override;

    /// Covers the screen, or uncovers it.
    Task<> TransitAsync(bool isIn);

    FIELDS(optional(_transition))

  private:
    bool IsCovered() const { return _transition && _transition->IsActiveAndEnabled(); }

    Ptr<Shutter> _transition;
};

} // namespace Zav
