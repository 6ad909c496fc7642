#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Fades one of two labels out, depending on the toggle on the same object.
class ToggleTextMeshChanger : public Component {
  public:
    /// Does nothing unless both labels exist.
    void ChangeAlpha(bool isOn);
    void Start() override;

    FIELDS(optional(_offText), optional(_onText))

  private:
    Ptr<Label> _offText, _onText;
};

} // namespace Zav
