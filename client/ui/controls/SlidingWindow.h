#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// `Left` and `Right` are the way a window moves when it opens. `Upper` and `Down` are the edge that it comes from.
ENUM(SlidingDirection, Left, Right, Upper, Down)

/// A side panel that slides in and out by its own size. Its place in the template is the closed one.
class SlidingWindow : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/controls/SlidingWindow";

    /// Changes when a slide ends.
    bool IsOpen() const { return _isOpen; }
    const Event<>& OnPushOpenButton() const { return _openButton->OnClick(); }
    /// The window's rectangle, on every frame of a slide.
    const Stream<Ptr<RectTransform>>& OnMoving() const { return _onMoving; }

    /// Finishes a running slide at once, then slides the other way.
    virtual void Toggle();
    /// Does nothing while the window is open or opening.
    virtual void Open();
    /// Does nothing while the window is closed or closing.
    virtual void Close();
    virtual void OnCompleteTween() {}

    /// Overrides call it.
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
    bool _endsOpen = false; ///< once the running slide is over
    Vector2 _startPosition;
    Tween _sequenceToggle;
    Subject<Ptr<RectTransform>> _onMoving;
};

} // namespace Zav
