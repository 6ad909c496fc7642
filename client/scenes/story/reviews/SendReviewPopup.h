#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/story/reviews/ContentsReviewHelper.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Opens the terms of service in the browser.
void OpenTermsOfService();

/// Posts the player's comment on a board, or edits it.
class SendReviewPopup : public ZavPopupContentBase {
  public:
    static constexpr int RatingPerStar = 20;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. A new comment requires `episodeMaster`, and an edit requires `episodeComment`.
    /// `onSendReview` runs after the server has accepted the comment.
    Task<> ShowAsync(EpisodeCommentCommonRequest commonRequest, EpisodeMaster::Row episodeMaster,
                     ReloadComments onSendReview, bool isEdit, std::optional<EpisodeComment> episodeComment);

    MORE_FIELDS(ZavPopupContentBase, _tmpInputField, _inputField, _stars, _starButtons, _spoilerToggle, _forceRateText,
                _placeholderText)

  private:
    void SetStarCount(int count);
    void ApplySendRule();
    /// Sends the entered comment as a new one, or as an edit if `oldRating` is set.
    Task<> StartCall(const EpisodeCommentCommonRequest& board, std::optional<int> oldRating) const;

    Ptr<InputField> _tmpInputField;
    Ptr<ZavInputField> _inputField;
    std::vector<Ptr<Toggle>> _stars;
    std::vector<Ptr<Button>> _starButtons;
    Ptr<Toggle> _spoilerToggle;
    Ptr<GameObject> _forceRateText;
    Ptr<Label> _placeholderText;

    Ptr<Button> _sendButton;
    int _starCount = 0;
};

/// Offers to share a comment that was just posted.
class ReviewCommentSharePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(std::string shareTitle, std::string shareComment);

    /// Shortens the comment to the length allowed for sharing.
    static std::string CutForSharing(const std::string& comment);

    MORE_FIELDS(ZavPopupContentBase, _userCommentText)

  private:
    Ptr<Label> _userCommentText;
};

class ReviewCommentDeletePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns true when the player chose to delete the comment.
    Task<bool> ShowAsync(std::string shareComment);

    MORE_FIELDS(ZavPopupContentBase, _userCommentText, _caution)

  private:
    Ptr<Label> _userCommentText, _caution;
};

} // namespace Zav
