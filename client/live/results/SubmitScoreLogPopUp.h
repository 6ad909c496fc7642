#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

struct LiveResultData;
class ScoreLogListCell;
class ScoreToggleButton;
class StampSelectModule;
class ZavInputField;

/// Invites the player to write in the guest book of the club whose set list was just played.
class SubmitScoreLogPopUp : public ZavPopupContentBase {
  public:
    /// Completes when the popup is open.
    Task<> ShowAsync(std::shared_ptr<const LiveResultData> liveResultData);
    /// A preview of the entry, without the fields that the server sets.
    DJBoothScoreLog CreateModel(const LiveResultData& liveResultData) const;

    MORE_FIELDS(ZavPopupContentBase, _previewCell, _stampImage, _stampPlace, _commentInput, _editCommentButton,
                _scoreToggleButton)

  private:
    using ZavPopupContentBase::ShowAsync;

    Task<> OfferStampsAsync();
    Task<> PostAsync(int64_t playIdx);

    Ptr<ScoreLogListCell> _previewCell;
    Ptr<GameObject> _stampImage; ///< shown after a stamp is chosen
    Ptr<Transform> _stampPlace;  ///< for the button that opens the picker
    Ptr<ZavInputField> _commentInput;
    Ptr<Button> _editCommentButton;
    Ptr<ScoreToggleButton> _scoreToggleButton;

    DJBoothScoreLog _submitScoreLogModel;
};

} // namespace Zav
