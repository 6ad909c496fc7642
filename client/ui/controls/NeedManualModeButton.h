#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

/// The lock over a live option that has no effect while the assist options are in simple mode.
class NeedManualModeButton : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/NeedManualModeButton";

    /// With `setPopup`, a tap in simple mode explains the lock, with the given text or the default one.
    void Initialize(bool setPopup = true, std::optional<DefinedGameTextType> textType = {});
    void ChangeValue(bool isLocked);

    /// Fires on taps outside simple mode.
    const Stream<Unit>& OnClickManualButton() const { return _onClickManualButton; }

    FIELDS(own(_button), _lockObject)

  private:
    Ptr<Button> _button;
    Ptr<GameObject> _lockObject;
    Subject<> _onClickManualButton;
};

} // namespace Zav
