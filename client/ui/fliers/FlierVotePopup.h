#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/FlierMasters.h"

namespace Zav {

class FlierFullscreenDisplay;
class FlierVoteObject;
class NotFoundMessage;

/// A campaign in which each player votes for one flier by sharing it. After the vote it shows the results.
class FlierVotePopup : public FullScreenPopupContentBase {
  public:
    static constexpr const char* TipsPath = "ondemand/tips/FlierVote_{0:00}.png";

    /// Opens at once, and completes when the server's numbers are shown.
    Task<> ShowAsync(bool withCloseButton = true, std::optional<float> lineShrinkLength = {}) override;
    void OpenFullscreen(FlierMaster::Row master);
    /// Asks whether the player wants to cast the vote.
    static Task<bool> ShowCheckSharePopUpAsync();
    /// Shares a flier. If `isVoted` is false, it asks for confirmation first and casts the vote afterwards.
    Task<> OnClickShareAsync(FlierMaster::Row master, bool isVoted);

    FIELDS(_backgroundImage, _fliers, _noPresentedFlier, _fullscreenDisplay, _infoButton, _textMessage, _titleText,
           _explainText, _voteLimitText)

  private:
    void SetUpText();

    Ptr<RawImage> _backgroundImage;
    std::vector<Ptr<FlierVoteObject>> _fliers;
    Ptr<NotFoundMessage> _noPresentedFlier;
    Ptr<FlierFullscreenDisplay> _fullscreenDisplay;
    Ptr<Button> _infoButton;
    Ptr<Label> _textMessage, _titleText, _explainText, _voteLimitText;
    std::vector<FlierMaster::Row> _presentedFlierMasters; ///< by slot, without unused ones
    FlierVoteMaster::Row _flierVoteMaster;
};

} // namespace Zav
