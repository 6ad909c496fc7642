#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Asks during an event whether voltage may be spent. The player can stop the question for the rest of the event.
class VoltageCautionPopup : public ZavPopupContentBase {
  public:
    /// Returns whether to go on: true without asking when the question is not due.
    static Task<bool> ConfirmVoltageConsumeAsync();

    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _skipCautionToggle)

  private:
    Ptr<Toggle> _skipCautionToggle;
};

} // namespace Zav
