#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class OptionLiveAssistPanel;

/// Edits the play mode and the assists without the other options. Apply stores them, and Cancel discards the changes.
class AssistOptionPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _panel)

  private:
    Ptr<OptionLiveAssistPanel> _panel;
};

} // namespace Zav
