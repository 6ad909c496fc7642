#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// A button for options, in a corner of the popup.
class OptionButtonElement : public Zarodor::Popup::BaseElement {
  public:
    /// Moves the button from the content to its position in the popup.
    void Initialize();
    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(own(_button), _defaultPosition)

  private:
    Ptr<Button> _button;
    Vector2 _defaultPosition;
};

} // namespace Zav
