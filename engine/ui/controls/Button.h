#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

/// Something to tap.
///
///     button->OnClick().Subscribe([] { ... });
///     co_await button->OnClick().First(token); // ends with a cancellation when the button is destroyed
class Button : public Selectable, public ClickHandler, public LongPressHandler {
  public:
    const Event<>& OnClick() const { return _onClick; }
    /// As if it had been tapped. Does nothing while it cannot react.
    void Click();

    /// A finger rested on it for half a second; then no click follows. Without listeners, long presses click.
    const Event<>& OnLongPress() const { return _onLongPress; }

    void OnPointerClick(const PointerEvent&) override { Click(); }
    bool OnLongPressed(const PointerEvent& event) override;

  private:
    Event<> _onClick{*this}, _onLongPress{*this};
};

} // namespace engine
