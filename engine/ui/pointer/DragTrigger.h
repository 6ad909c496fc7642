#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// Publishes the drags over its object, for code that does not belong to the object.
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
