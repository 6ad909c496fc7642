#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class Live2DCharacter;

// The moving parts of the result of an upgrade. Cancelling an animation jumps to its end, and its task completes
// normally.

Task<> SlideToXAsync(RectTransform& rect, float x, float seconds, CancellationToken token);

/// The disc behind the character and the band behind the texts.
class UpgradeBackgroundView : public Component {
  public:
    Task<> SlideOutFromAsync(CancellationToken token = {});

    FIELDS(_diskImageTransform, _obiImageTransform)

  private:
    Ptr<RectTransform> _diskImageTransform, _obiImageTransform;
};

class UpgradeCharacterView : public Component {
  public:
    void PlayUpgradeVoice();
    Task<> SlideInAsync(CancellationToken token = {});

    FIELDS(_live2DCharacter)

  private:
    Ptr<Live2DCharacter> _live2DCharacter;
};

/// The left half of the selection screen.
class CardUpgradeLeftPanelView : public Component {
  public:
    Task<> SlideOutFromInitialAsync(CancellationToken token = {});
};

class CardUpgradeRightPanelView : public Component {
  public:
    Task<> SlideOutPanelFromInitialAsync(CancellationToken token = {});
};

/// The button that closes the result. At first it is outside the screen.
class CardUpgradeResultOkButtonView : public Component {
  public:
    static constexpr float InitialAnchorX = 600;

    engine::Button& Button() const { return *_button; }
    void SetInteractable(bool isInteractable) { _button->SetInteractable(isInteractable); }
    void ResetPosition();
    Task<> SlideInAsync(CancellationToken token = {});

    FIELDS(own(_button))

  private:
    Ptr<engine::Button> _button;
};

} // namespace Zav
