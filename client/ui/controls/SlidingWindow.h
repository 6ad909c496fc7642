#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// `Left` and `Right` are the direction in which a window opens. `Upper` and `Down` are the edge from which it comes.
ENUM(SlidingDirection, Left, Right, Upper, Down)

/// A side panel that slides in and out by its own size. Its position in the template is the closed one. A panel that is
/// stretched in the direction of the slide has no fixed size, so its template contains the open position instead.
class SlidingWindow : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/SlidingWindow";

    /// Changes when a slide ends.
    bool IsOpen() const { return _isOpen; }
    const Event<>& OnPushOpenButton() const { return _openButton->OnClick(); }
    /// Publishes the window's rectangle in every frame of a slide.
    const Stream<Ptr<RectTransform>>& OnMoving() const { return _onMoving; }

    /// Completes a running slide at once, then slides in the other direction.
    virtual void Toggle();
    /// Does nothing while the window is open or opening.
    virtual void Open();
    /// Does nothing while the window is closed or closing.
    virtual void Close();
    virtual void OnCompleteTween() {}

    /// Overrides must call it.
    void Awake() override;

    FIELDS(_windowRect, _panel, _openButton, optional(_openArrow), optional(_openArrowImage), _slideDirection,
           _durationSeconds)

  protected:
    Ptr<RectTransform> _windowRect;
    Ptr<CanvasGroup> _panel;
    Ptr<Button> _openButton;
    Ptr<Transform> _openArrow;
    Ptr<Image> _openArrowImage;

  private:
    SlidingDirection _slideDirection = SlidingDirection::Left;
    float _durationSeconds = 0.3f;
    bool _isOpen = false;
    bool _endsOpen = false; ///< the state after the running slide
    Vector2 _startPosition; ///< from the template
    Tween _sequenceToggle;
    Subject<Ptr<RectTransform>> _onMoving;
};

} // namespace Zav
