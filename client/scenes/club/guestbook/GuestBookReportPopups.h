#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/outgame/Enums.h"

namespace Zav {

class ZavInputField;

/// Asks for the reason to report a guest book entry.
class GuestBookReportPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed. Returns the reason, and whether to send the report.
    Task<std::pair<DJBoothCommentReportCategory, bool>> AskAsync();

    MORE_FIELDS(ZavPopupContentBase, _toggle, _togglesParent, _toggleGroup)

  private:
    Ptr<Toggle> _toggle; ///< the prototype for the reasons
    Ptr<Transform> _togglesParent;
    Ptr<ToggleGroup> _toggleGroup;
};

/// Asks for a reason as free text.
class GuestBookOtherReportPopup : public ZavPopupContentBase {
  public:
    Task<std::pair<std::string, bool>> AskAsync();

    MORE_FIELDS(ZavPopupContentBase, _inputField, _description)

  private:
    Ptr<ZavInputField> _inputField;
    Ptr<Label> _description;
};

} // namespace Zav
