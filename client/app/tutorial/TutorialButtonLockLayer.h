/*
 * Declares the layer that lies over a locked button, takes its taps and fades the text in and out.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "shared/masters/TutorialMasters.h"

namespace Zav {

/// Covers a locked button. A tap briefly shows the unlock condition.
class TutorialButtonLockLayer : public Component, public ClickHandler {
  public:
    void SetLockText(const TutorialButtonMaster& row);
    Task<> PlayUnlockAnimationAsync();
    Task<> ShowTextAndFadeOutAsync();
    void OnPointerClick(const PointerEvent& event) override;

    FIELDS(_lockText, own(_lockTextCanvasGroup), own(_unlockAnimation))

  private:
    static constexpr float FadeDurationSecond = 0.1f;
    // With both fades, a tap shows the text for about 0.1 + 1 + 0.1 = 1.2 seconds.
    static constexpr int TextShowDurationMillisecond = 1000;

    Ptr<Label> _lockText;
    Ptr<CanvasGroup> _lockTextCanvasGroup;
    Ptr<Animation> _unlockAnimation;
    // True while the text or the unlock animation runs; taps are ignored meanwhile.
    bool _isPlaying = false;
};

} // namespace Zav
