#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

/// A tappable control.
///
///     button->OnClick().Subscribe([] { ... });
///     co_await button->OnClick().First(token); // ends with a cancellation when the button is destroyed
class Button : public Selectable, public ClickHandler, public LongPressHandler {
  public:
    const Event<>& OnClick() const { return _onClick; }
    /// Simulates a tap. Does nothing while the button cannot react.
    void Click();

    /// Fires after a press of half a second, and suppresses the click. Without listeners, a long press clicks.
    const Event<>& OnLongPress() const { return _onLongPress; }

    void OnPointerClick(const PointerEvent&) override { Click(); }
    bool OnLongPressed(const PointerEvent& event) override;

  private:
    Event<> _onClick{*this}, _onLongPress{*this};
};

} // namespace engine
