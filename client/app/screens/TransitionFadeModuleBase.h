#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/app/screens/Shutter.h"

namespace Zav {

/// Base of screens with a cover for transitions: either the old or the new screen is covered during the change. A
/// screen without a cover only fades. The template uses `Parts/Shutter`.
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
