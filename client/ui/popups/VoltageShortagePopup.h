#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Asks how to continue when there is less voltage than the player wants to spend on a live.
class VoltageShortagePopup : public ZavPopupContentBase {
  public:
    /// Both are false when the player has closed the popup.
    struct Answer {
        bool isPlayCurrentVoltage = false, isRecover = false;
    };

    /// `currentVoltage` is the voltage that the live would spend now, and `currentMultiplier` its reward multiplier.
    /// `onToggle` receives whether the player has disabled this question.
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
