#pragma once
#include "client/app/screens/ZavModuleBase.h"
#include "engine/ui/CanvasGroup.h"

namespace Zav {

/// A screen or module that fades in and out.
class FadeModuleBase : public ZavModuleBase {
  public:
    static constexpr float FadeTime = 0.2f; ///< seconds

    Task<> OpenAsync() override { return FadeAsync(1); }
    Task<> CloseAsync() override { return FadeAsync(0); }

    /// Shows or hides the whole module.
    void ToggleShowUIs(bool isActive) { gameObject().SetActive(isActive); }

    void Awake() override;

  protected:
    /// On the root of the whole module.
    Ptr<CanvasGroup> _canvasGroup;

  private:
    Task<> FadeAsync(float alpha);
};

} // namespace Zav
