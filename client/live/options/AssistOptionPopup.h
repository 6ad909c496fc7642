#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class OptionLiveAssistPanel;

/// Edits the play mode and the assists without the other options. Apply stores them.
class AssistOptionPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    /// Discards what was not applied, also when the game closes the popup.
    void OnDestroy() override;

    MORE_FIELDS(ZavPopupContentBase, _panel)

  private:
    Ptr<OptionLiveAssistPanel> _panel;
};

} // namespace Zav
