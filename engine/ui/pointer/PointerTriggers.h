#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

// Components for observing pointer events on an object from outside.

/// An invisible hit target, for tap areas and for blocking touches. Its depth follows the tree order and its canvas's
/// sorting order, as for any graphic.
class TouchArea final : public Graphic {};

class ClickTrigger final : public Component, public ClickHandler {
  public:
    const Event<PointerEvent>& Clicks() const { return _clicks; }

    void OnPointerClick(const PointerEvent& event) override { _clicks.Publish(event); }

  private:
    Event<PointerEvent> _clicks{*this};
};

class PressTrigger final : public Component, public PressHandler {
  public:
    const Event<PointerEvent>& Downs() const { return _downs; }
    const Event<PointerEvent>& Ups() const { return _ups; }

    void OnPointerDown(const PointerEvent& event) override { _downs.Publish(event); }
    void OnPointerUp(const PointerEvent& event) override { _ups.Publish(event); }

  private:
    Event<PointerEvent> _downs{*this}, _ups{*this};
};

class DragTrigger final : public Component, public DragHandler {
  public:
    const Event<PointerEvent>& Begins() const { return _begins; }
    const Event<PointerEvent>& Moves() const { return _moves; }
    const Event<PointerEvent>& Ends() const { return _ends; }

    void OnBeginDrag(const PointerEvent& event) override { _begins.Publish(event); }
    void OnDrag(const PointerEvent& event) override { _moves.Publish(event); }
    void OnEndDrag(const PointerEvent& event) override { _ends.Publish(event); }

  private:
    Event<PointerEvent> _begins{*this}, _moves{*this}, _ends{*this};
};

} // namespace engine
