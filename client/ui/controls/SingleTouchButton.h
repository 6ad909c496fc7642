/*
 * Filters pointer events by finger before they reach a button or toggle. The engine's
 * `OnPointer...` handlers go through `Forward`, which calls the matching protected `Pointer...`
 * method for the first finger, and that method calls the base control. Derived controls therefore
 * extend the protected methods and receive filtered events. `TintButton` adds colouring of child
 * graphics on top of this.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// A control that only reacts to the first finger, and is scaled while pressed.
template <class TControl> class SingleTouch : public TControl {
  public:
    bool IsPlayingScalingAnimation() const { return this->IsScaling(); }

    // The look is set before the base class is enabled, so that enabling already works with it.
    // With the flag off, the configured look stays.
    void OnEnable() override {
        if (_enableScaleAnimation)
            this->SetLook(StateLook::Scale);
        TControl::OnEnable();
    }
    // These handlers are final so that a derived class cannot bypass the finger check by
    // overriding them.
    void OnPointerDown(const PointerEvent& event) final { Forward(&SingleTouch::PointerDown, event); }
    void OnPointerClick(const PointerEvent& event) final { Forward(&SingleTouch::PointerClick, event); }
    void OnPointerEnter(const PointerEvent& event) final { Forward(&SingleTouch::PointerEnter, event); }
    void OnPointerExit(const PointerEvent& event) final { Forward(&SingleTouch::PointerExit, event); }
    void OnPointerUp(const PointerEvent& event) final { Forward(&SingleTouch::PointerUp, event); }

    MORE_FIELDS(TControl, _enableScaleAnimation)

  protected:
    // Ids of 0 and below pass, and ids from 1 up are rejected.
    static bool IsFirstFinger(const PointerEvent& event) { return event.id < 1; }

    // An override should call this version to keep the control's own reaction to the event.
    virtual void PointerDown(const PointerEvent& event) { TControl::OnPointerDown(event); }
    virtual void PointerClick(const PointerEvent& event) { TControl::OnPointerClick(event); }
    virtual void PointerEnter(const PointerEvent& event) { TControl::OnPointerEnter(event); }
    virtual void PointerExit(const PointerEvent& event) { TControl::OnPointerExit(event); }
    virtual void PointerUp(const PointerEvent& event) { TControl::OnPointerUp(event); }

  private:
    // Calling through the member pointer is still virtual, so an override in a derived class is
    // reached.
    void Forward(void (SingleTouch::*handler)(const PointerEvent&), const PointerEvent& event) {
        if (IsFirstFinger(event))
            (this->*handler)(event);
    }

    bool _enableScaleAnimation = true;
};

class SingleTouchButton : public SingleTouch<Button> {
  public:
    // Does not go through `Forward`, since it has a result to return, so it checks the finger
    // itself. Other fingers get false.
    bool OnLongPressed(const PointerEvent& event) override {
        return IsFirstFinger(event) && Button::OnLongPressed(event);
    }
};

class SingleTouchToggle : public SingleTouch<Toggle> {};

/// A button that tints all graphics below it with the colour for its state.
class TintButton : public SingleTouchButton {
  public:
    void Awake() override;

    MORE_FIELDS(SingleTouchButton, optional(_ignoreGraphics), optional(_ignoreGraphicsParent))

  protected:
    void ShowState(ControlState state, bool isInstant) override;

  private:
    // `_childGraphics` is filled in `Awake` and is not a configured field.
    std::vector<Ptr<Graphic>> _ignoreGraphics, _childGraphics;
    Ptr<Transform> _ignoreGraphicsParent;
};

} // namespace Zav
