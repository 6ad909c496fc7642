#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class Live2DCharacter;

// The pieces that move while the result of an upgrade is shown. Cancelling a move finishes it at once; the wait then
// returns normally.

Task<> SlideToXAsync(RectTransform& rect, float x, float seconds, CancellationToken token);

/// A disc behind the character and a band behind the lettering.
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

/// The left half of the selection.
class CardUpgradeLeftPanelView : public Component {
  public:
    Task<> SlideOutFromInitialAsync(CancellationToken token = {});
};

class CardUpgradeRightPanelView : public Component {
  public:
    Task<> SlideOutPanelFromInitialAsync(CancellationToken token = {});
};

/// The button that ends the result. It waits outside the screen.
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
