/*
 * Runs a vote among fliers, in which sharing a flier casts the vote. ShowAsync picks the vote on
 * display, sets its texts, and asks the server for the counts and the player's choice, with which
 * it fills one FlierVoteObject per flier. A click in a slot is published to OnClickShareAsync,
 * which shares the flier, sends the vote and passes the reply to the slots in use.
 * _presentedFlierMasters and _fliers share their index, so slot i shows flier i.
 */
#include "client/ui/fliers/FlierVotePopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/EventSE.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/NotFoundMessage.h"
#include "client/ui/fliers/FlierFullscreenDisplay.h"
#include "client/ui/fliers/FlierParts.h"
#include "client/ui/popups/TipsPopUp.h"
#include "shared/masters/Term.h"
#include "shared/services/IUserService.h"

namespace Zav {

/// A flier in a vote, with its number of votes, its rank and its share button.
class FlierVoteObject : public Component {
  public:
    Task<> InitializeAsync(FlierMaster::Row master, FlierVoteMaster::Row voteMaster,
                           const GetSharedFlierAndVoteInfoResponse& response,
                           std::function<void(FlierMaster::Row)> onFlierClickAction) {
        // Both rows must be set before SetUp, which reads them.
        _flierMaster = master;
        _flierVoteMaster = std::move(voteMaster);
        _picture->OnClick().Subscribe([=] { onFlierClickAction(master); });
        // The share button shows as long as the player has no vote, and the other one can be
        // pressed just on the flier voted for, so the button alone tells which case it is.
        AddSE(_shareButton->OnClick()).Subscribe([this] { _onClickShareButtonSubject.Publish(false); });
        AddSE(_sharedButton->OnClick()).Subscribe([this] { _onClickShareButtonSubject.Publish(true); });
        SetUp(response);
        return _picture->ShowAsync(*master);
    }

    /// Shows the parts that the vote's settings allow at this time.
    void SetUp(const GetSharedFlierAndVoteInfoResponse& response) {
        const DateTime now = DateTimeHelper::Now();
        const bool isVoting = IsValidTerm(*_flierVoteMaster, now);
        const bool showsCount = _flierVoteMaster->IsDisplayVoteCount(now);
        SetActiveFromParent(*_shareButton, isVoting);
        SetActiveFromParent(*_voteNumberText, showsCount);
        // Needed as soon as either part shows, as the count may be displayed when the voting is
        // not open.
        _voteParent->SetActive(isVoting || showsCount);
        // Rank 0 matches no image, and results when ranks are hidden or the reply has none for
        // this flier. Rank 2 shows the image at index 1.
        const int rank = _flierVoteMaster->IsDisplayRank ? OwnValue(response.FlierVoteRank) : 0;
        for (size_t i = 0; i < _voteRankingImages.size(); ++i)
            _voteRankingImages[i]->gameObject().SetActive(int(i) + 1 == rank);
        RefreshButton(response);
    }

    /// Shows the number of votes, and the button for a player who has voted for this flier, for another one, or not
    /// yet.
    void RefreshButton(const VoteForSharedFlierResponse& response) {
        _voteNumberText->SetText(ToCommaString(OwnValue(response.FlierVote)));
        // One vote closes all slots. With no ids, each flier offers its share button. If the ids
        // hold just 7, flier 7 gets the shared button, enabled and with the done mark, and flier 9
        // gets the same button disabled.
        const bool canVote = response.FlierIds.empty();
        const bool isVoted = std::ranges::count(response.FlierIds, _flierMaster->Id) > 0;
        _shareButton->gameObject().SetActive(canVote);
        _sharedButton->gameObject().SetActive(!canVote);
        _sharedButton->SetInteractable(isVoted);
        _shareImage->SetColor(isVoted ? shareColor : notShareColor);
        _doneImage->gameObject().SetActive(isVoted);
    }

    /// Publishes, at each click on the button, whether the player has already voted for this flier.
    const Stream<bool>& OnClickShareButton() const { return _onClickShareButtonSubject; }

    FIELDS(_picture, _shareButton, _sharedButton, _voteNumberText, _voteParent, _voteRankingImages, _shareImage,
           _doneImage, shareColor, notShareColor)

  private:
    int OwnValue(const OrderedMap<int, int>& byFlier) const {
        return byFlier.contains(_flierMaster->Id) ? byFlier.at(_flierMaster->Id) : 0;
    }

    Ptr<FlierPicture> _picture;
    Ptr<Button> _shareButton, _sharedButton;
    Ptr<Label> _voteNumberText;
    Ptr<GameObject> _voteParent;
    std::vector<Ptr<Image>> _voteRankingImages; ///< by rank, starting with the first
    Ptr<Image> _shareImage, _doneImage;
    Color shareColor, notShareColor;
    FlierMaster::Row _flierMaster;
    FlierVoteMaster::Row _flierVoteMaster;
    Subject<bool> _onClickShareButtonSubject;
};

Task<> FlierVotePopup::ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) {
    SetTitleActive(false);
    _fullscreenDisplay->transform().SetParent(&_popup->transform(), Keep::Local);
    AddSE(_infoButton->OnClick()).Subscribe([] { TipsPopUp::ShowAsync(DefinedGameTextType::Help, TipsPath).Forget(); });
    co_await FullScreenPopupContentBase::ShowAsync(withCloseButton, lineShrinkLength);
    BindFlierBackgroundAsync(FlierBackgroundCategoryType::VotingStation, *_backgroundImage).Forget();

    // Without a vote on display the row is null and the list stays empty, which brings up the
    // message below instead of the slots.
    _flierVoteMaster =
        FlierVoteMaster::FirstOrDefault([](auto& row) { return row->IsValidDisplayTerm(DateTimeHelper::Now()); });
    if (_flierVoteMaster) {
        _presentedFlierMasters = _flierVoteMaster->Fliers();
        // Cut to the number of slots, so that the loops here and in OnClickShareAsync can index
        // _fliers by it. Ten fliers for eight slots leave the first eight.
        _presentedFlierMasters.resize(std::min(_presentedFlierMasters.size(), _fliers.size()));
        SetUpText();
    }
    _noPresentedFlier->gameObject().SetActive(_presentedFlierMasters.empty());
    _textMessage->gameObject().SetActive(!_presentedFlierMasters.empty());
    if (!_flierVoteMaster)
        co_return;

    const auto response =
        co_await ApiClient::Create<IUserService>().GetSharedFlierAndVoteInfoAsync(_flierVoteMaster->Id);
    // The popup may have been closed during the request.
    if (!IsAlive())
        co_return;
    for (size_t i = 0; i < _presentedFlierMasters.size(); ++i) {
        const FlierMaster::Row flier = _presentedFlierMasters[i];
        FlierVoteObject& slot = *_fliers[i];
        slot.gameObject().SetActive(true);
        slot.InitializeAsync(flier, _flierVoteMaster, response, std::bind_front(&FlierVotePopup::OpenFullscreen, this))
            .Forget();
        // Copies the row, because the handler runs after this loop has ended.
        slot.OnClickShareButton().Subscribe(
            [this, flier](bool isVoted) { OnClickShareAsync(flier, isVoted).Forget(); });
    }
}

void FlierVotePopup::SetUpText() {
    using enum DefinedGameTextType;
    // A text that is empty in the master gives way to the general one.
    const auto set = [](Label& label, const std::string& text, DefinedGameTextType fallback) {
        label.SetText(text.empty() ? ToText(fallback) : text);
    };
    const FlierVoteMaster& vote = *_flierVoteMaster;
    if (vote.IsValidResultTerm(DateTimeHelper::Now())) {
        set(*_textMessage, vote.FlierVoteResultNotesText, VoteDefaultResultMessage);
        set(*_titleText, vote.FlierVoteResultTitleText, VoteDefaultResultTitle);
        set(*_explainText, vote.FlierVoteResultExplanationText, VoteDefaultResultExplain);
    } else {
        set(*_textMessage, vote.FlierVoteNotesText, VoteDefaultMessage);
        set(*_titleText, vote.FlierVoteTitleText, VoteDefaultTitle);
        set(*_explainText, vote.FlierVoteExplanationText, VoteDefaultExplain);
        // The time limit matters while the result is not out yet. Its date is formatted first and
        // then put into the text.
        _voteLimitText->SetText(Format(VoteLimitFormat, Format("{0:yyyy/MM/dd HH:mm}", vote.EndDate)));
    }
}

void FlierVotePopup::OpenFullscreen(FlierMaster::Row master) {
    _fullscreenDisplay->ShowAsync(std::move(master)).Forget();
}

Task<bool> FlierVotePopup::ShowCheckSharePopUpAsync() {
    return Popup().ShowOkCancelPopupAsync(DefinedGameTextType::VoteCheckText);
}

Task<> FlierVotePopup::OnClickShareAsync(FlierMaster::Row master, bool isVoted) {
    // Taken before the question is asked, so that no second share can start while the dialog is
    // open. Each return below gives it back.
    const auto share = FlierShare::TryBegin();
    if (!share)
        co_return;
    // Sharing again after the vote needs no question and sends no further vote.
    if (isVoted)
        co_return co_await share->SendAsync(master);
    if (!co_await ShowCheckSharePopUpAsync())
        co_return;
    // The vote follows the share: if the picture cannot be loaded, this throws and no vote is
    // sent.
    co_await share->SendAsync(master);
    const auto response =
        co_await ApiClient::Create<IUserService>().VoteForSharedFlierAsync(master->Id, _flierVoteMaster->Id);
    SoundPlayer::SE().Play(EventSE::Vote);
    // One vote changes all slots in use, since the other fliers must now be disabled. If the popup
    // was closed meanwhile, the slots are left alone.
    for (size_t i = 0; IsAlive() && i < _presentedFlierMasters.size(); ++i)
        _fliers[i]->RefreshButton(response);
    FlierShare::ShowShareRewardPopUpAsync().Forget();
}

} // namespace Zav

COMPONENT(Zav::FlierVoteObject)
COMPONENT(Zav::FlierVotePopup)
HREF_TARGET(Popup, "FlierVotePopup", [](const Zav::HrefValue&) { return Zav::ShowPopupAsync<Zav::FlierVotePopup>(); })
