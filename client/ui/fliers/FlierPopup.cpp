/*
 * Fills the bulletin board with the current fliers and an archive of earlier ones. ShowAsync opens
 * the base popup, puts the current fliers into the fixed slots as far as these reach, and passes
 * the same list to SetArchive, which leaves those fliers out. A tap on a picture in either part
 * leads to OpenFullscreen. The shared ids live in the player data, where FlierObject reads them
 * for its buttons and replaces them after a share.
 */
#include "client/ui/fliers/FlierPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/NotFoundMessage.h"
#include "client/ui/fliers/FlierFullscreenDisplay.h"
#include "client/ui/fliers/FlierParts.h"
#include "client/ui/lists/SelectableList.h"
#include "shared/services/IUserService.h"

namespace Zav {

/// A current flier with its share button.
class FlierObject : public Component {
  public:
    Task<> InitializeAsync(FlierMaster::Row master, std::function<void(FlierMaster::Row)> onFlierClickAction) {
        _master = master;
        _picture->OnClick().Subscribe([=] { onFlierClickAction(master); });
        // Both buttons lead to the same handler, so a flier can be shared again after the first
        // time.
        for (const auto& button : {_shareButton, _sharedButton})
            AddSE(button->OnClick()).Subscribe([this] { OnClickShareAsync().Forget(); });
        RefreshButton();
        return _picture->ShowAsync(*master);
    }

    /// Completes the process and shows a possible reward even if the board is closed meanwhile.
    Task<> OnClickShareAsync() {
        // Held until this coroutine ends, so no other share can begin before the server has
        // answered.
        const auto share = FlierShare::TryBegin();
        if (!share)
            co_return;
        // Taken before the reply replaces the ids, because the reward is shown when the flier goes
        // from not shared to shared.
        const bool wasShared = IsShared();
        co_await share->SendAsync(_master);
        auto sharedIds = co_await ApiClient::Create<IUserService>().SharedFilerAsync(_master->Id);
        Player::Edit().SharedFlierIds = std::move(sharedIds);
        if (IsAlive())
            RefreshButton();
        if (!wasShared && IsShared())
            FlierShare::ShowShareRewardPopUpAsync().Forget();
    }

    void RefreshButton() {
        _shareButton->gameObject().SetActive(!IsShared());
        _sharedButton->gameObject().SetActive(IsShared());
    }

    FIELDS(_picture, _shareButton, _sharedButton)

  private:
    bool IsShared() const { return std::ranges::count(Player::Data()->SharedFlierIds, _master->Id) > 0; }

    Ptr<FlierPicture> _picture;
    Ptr<Button> _shareButton, _sharedButton;
    FlierMaster::Row _master;
};

class FlierArchiveListViewCell : public SelectableListItemViewBase<FlierMaster::Row> {
  public:
    void UpdateData(const FlierMaster::Row& data) override { _picture->ShowAsync(*data).Forget(); }
    // Passes on the picture's own tap, so the buttons inside the picture do the selecting.
    const Event<>& OnSelected() override { return _picture->OnClick(); }

    FIELDS(_picture)

  private:
    Ptr<FlierPicture> _picture;
};

class FlierArchiveListView : public SelectableVerticalGridListManager<FlierArchiveListViewCell, FlierMaster::Row> {};

Task<> FlierPopup::ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) {
    SetTitleActive(false);
    _fullscreenDisplay->transform().SetParent(&_popup->transform(), Keep::Local);
    co_await FullScreenPopupContentBase::ShowAsync(withCloseButton, lineShrinkLength);
    BindFlierBackgroundAsync(FlierBackgroundCategoryType::BulletinBoard, *_backgroundImage).Forget();

    const auto presented = FlierMaster::PresentedFliers(DateTimeHelper::Now());
    _noPresentedFlier->gameObject().SetActive(presented.empty());
    _textMessage->gameObject().SetActive(!presented.empty());
    // Stays within both lists: five current fliers in three slots show the first three.
    for (size_t i = 0; i < std::min(presented.size(), _fliers.size()); ++i) {
        _fliers[i]->gameObject().SetActive(true);
        _fliers[i]->InitializeAsync(presented[i], std::bind_front(&FlierPopup::OpenFullscreen, this)).Forget();
    }
    // The tween repeats without end, so it is tied to the popup to stop with it.
    Tween::Between<float>(0, 1, TextFadeDuration, [this](float alpha) { _textMessage->SetAlpha(alpha); })
        .SetEase(Ease::OutCirc)
        .SetLoops(-1, Loop::Yoyo)
        .TieTo(*this);
    SetArchive(presented);
}

void FlierPopup::OpenFullscreen(FlierMaster::Row master) { _fullscreenDisplay->ShowAsync(std::move(master)).Forget(); }

// Call once for each popup, because each call adds further subscriptions to the list and the
// buttons.
void FlierPopup::SetArchive(const std::vector<FlierMaster::Row>& presented) {
    auto archived =
        FlierMaster::Where([&, now = DateTimeHelper::Now()](auto& row) {
            // Leaves out fliers made for a vote, and those that are current now, so that no flier
            // appears in both parts.
            return row->IsInArchiveTerm(now) && !row->IsFlierForVote() && std::ranges::count(presented, row) == 0;
        }).ToList();
    // Latest start first; fliers that start together keep the order of the master.
    std::ranges::stable_sort(archived, std::greater(), &FlierMaster::StartDate);
    _flierArchiveListView->Initialize();
    _flierArchiveListView->SetList(std::move(archived));
    _flierArchiveListView->OnSelected().Subscribe([this](const FlierMaster::Row& flier) { OpenFullscreen(flier); });
    AddSE(_archiveButton->OnClick()).Subscribe([this] { ShowArchive(true); });
    AddSE(_backButton->OnClick()).Subscribe([this] { ShowArchive(false); });
}

void FlierPopup::ShowArchive(bool isArchive) {
    // ShowAsync does not call this, so the part that is visible on opening is set by the template.
    _presentPart->SetActive(!isArchive);
    _archivePart->SetActive(isArchive);
}

} // namespace Zav

COMPONENT(Zav::FlierObject)
COMPONENT(Zav::FlierArchiveListViewCell)
COMPONENT(Zav::FlierArchiveListView)
COMPONENT(Zav::FlierPopup)
