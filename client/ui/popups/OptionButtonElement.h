#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// A button that leads to options, in a corner of the popup.
class OptionButtonElement : public Zarodor::Popup::BaseElement {
  public:
    /// Takes it out of the content, where it was made, to its place on the sheet.
    void Initialize();
    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(own(_button), _defaultPosition)

  private:
    Ptr<Button> _button;
    Vector2 _defaultPosition;
};

} // namespace Zav
