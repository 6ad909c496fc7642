#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/outgame/Enums.h"

namespace Zav {

class ZavInputField;

/// Asks why an entry of a guest book is reported.
class GuestBookReportPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed, with the reason and whether to send the report.
    Task<std::pair<DJBoothCommentReportCategory, bool>> AskAsync();

    MORE_FIELDS(ZavPopupContentBase, _toggle, _togglesParent, _toggleGroup)

  private:
    Ptr<Toggle> _toggle; ///< copied for each reason
    Ptr<Transform> _togglesParent;
    Ptr<ToggleGroup> _toggleGroup;
};

/// Asks for a reason in the player's own words.
class GuestBookOtherReportPopup : public ZavPopupContentBase {
  public:
    Task<std::pair<std::string, bool>> AskAsync();

    MORE_FIELDS(ZavPopupContentBase, _inputField, _description)

  private:
    Ptr<ZavInputField> _inputField;
    Ptr<Label> _description;
};

} // namespace Zav
