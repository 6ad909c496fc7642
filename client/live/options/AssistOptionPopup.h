#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class OptionLiveAssistPanel;

/// The mode and the assists by themselves. Apply stores them, and Cancel drops the edits.
class AssistOptionPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _panel)

  private:
    Ptr<OptionLiveAssistPanel> _panel;
};

} // namespace Zav
