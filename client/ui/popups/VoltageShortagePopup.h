#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Asks what shall happen when there is less voltage than a live was meant to spend.
class VoltageShortagePopup : public ZavPopupContentBase {
  public:
    /// Neither when the player closed it.
    struct Answer {
        bool isPlayCurrentVoltage = false, isRecover = false;
    };

    /// With the voltage that a start would spend now, and what it would multiply the rewards by. `onToggle` hears
    /// whether the player wants to be spared this question.
    static Task<Answer> ShowAsync(int currentVoltage, int currentMultiplier,
                                  std::function<void(bool)> onToggle = nullptr);

    MORE_FIELDS(ZavPopupContentBase, _recoveryButton, _doNotDisplayAgainToggle, _text)

  private:
    using ZavPopupContentBase::ShowAsync;
    Task<Answer> ShowAsyncInternal(int currentVoltage, int currentMultiplier, std::function<void(bool)> onToggle);

    Ptr<Button> _recoveryButton;
    Ptr<Toggle> _doNotDisplayAgainToggle;
    Ptr<Label> _text;
};

} // namespace Zav
