#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Covers the whole screen except for the buttons that are being unlocked.
class TutorialButtonFullscreenMask : public Component {
  public:
    static Ptr<TutorialButtonFullscreenMask> Initialize();

    void SetButton(Button& button, bool isFirst, float margin);
    void DestorySelf();
    Task<> WaitAndPlaySeAsync();

    void LateUpdate() override;

    FIELDS(copied(_unmask))

  private:
    struct UnmaskObject {
        Ptr<RectTransform> UnmaskObjectTransform, TargetButton;
        Vector2 Margin;
    };

    void Place();

    Ptr<RectTransform> _unmask;
    std::vector<UnmaskObject> _unmaskObjects;
};

/// Holds the mask that all buttons of a screen share.
struct TutorialButtonFullscreenMaskManager {
    static void SetMask(Button& button);
    static void EndMask();
};

} // namespace Zav
