#pragma once
#include "client/app/screens/ZavModuleBase.h"
#include "engine/ui/CanvasGroup.h"

namespace Zav {

/// Fades in and out.
class FadeModuleBase : public ZavModuleBase {
  public:
    static constexpr float FadeTime = 0.2f; ///< seconds

    Task<> OpenAsync() override { return FadeAsync(1); }
    Task<> CloseAsync() override { return FadeAsync(0); }

    /// Shows or hides all of it.
    void ToggleShowUIs(bool isActive) { gameObject().SetActive(isActive); }

    void Awake() override;

  protected:
    /// Of the whole screen or module.
    Ptr<CanvasGroup> _canvasGroup;

  private:
    Task<> FadeAsync(float alpha);
};

} // namespace Zav
