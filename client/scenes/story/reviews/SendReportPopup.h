#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/story/reviews/ContentsReviewHelper.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Reports a comment for one of the fixed reasons.
class SendReportPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(EpisodeCommentCommonRequest commonRequest, std::shared_ptr<ReviewCellModel> data);

    MORE_FIELDS(ZavPopupContentBase, copied(_toggle), _togglesParent, own(_toggleGroup))

  private:
    Ptr<Toggle> _toggle;
    Ptr<Transform> _togglesParent;
    Ptr<ToggleGroup> _toggleGroup;

    EpisodeCommentReportCategory _reason{};
};

/// Reports a comment for a reason entered by the player.
class SendOtherReportPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(EpisodeCommentCommonRequest commonRequest, std::shared_ptr<ReviewCellModel> data);

    MORE_FIELDS(ZavPopupContentBase, _tmpInputField, _inputField, _description)

  private:
    Ptr<InputField> _tmpInputField;
    Ptr<ZavInputField> _inputField;
    Ptr<Label> _description;
};

} // namespace Zav
