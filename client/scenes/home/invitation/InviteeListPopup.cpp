/*
 * Shows the players invited in a campaign and, on request, the mission progress of one of them.
 * InviteeListPopup loads the list and hands it to InviteeListView, whose cells report selections,
 * relation changes and close requests. A selection leads through ShowProgressAsync, which fetches
 * that player's progress and opens InviteeMissionProgressPopup with it. The second popup works
 * from the data it is given and flattens the nested progress into rows.
 */
#include "client/scenes/home/invitation/InviteeListPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/invitation/InvitationCampaignPopup.h"
#include "client/ui/friends/ProfileRelationShipView.h"
#include "client/ui/missions/MissionCell.h"
#include "shared/services/IMissionService.h"

namespace Zav {
namespace {

void BindTips(Button& button) {
    AddSE(button.OnClick()).Subscribe([] { InvitationCampaignHelper::ShowTipsAsync(false).Forget(); });
}

// Runs detached from the selection that starts it. Both parameters are taken by value, so the
// coroutine keeps its own copies while the request is pending; a reference could dangle once the
// subscriber has returned.
Task<> ShowProgressAsync(UserInviteCampaignMaster::Row master, InviteCampaignUserProfile invitee) {
    auto progress =
        co_await ApiClient::Create<IMissionService>().GetInviteeUserMissionProgressAsync(invitee.Profile->Id);
    co_await ShowPopupAsync<InviteeMissionProgressPopup>(master, invitee, std::move(progress));
}

} // namespace

/// The button of the list requests the mission progress.
class InviteeListCell : public SelectableListItemViewBase<InviteCampaignUserProfile> {
  public:
    void UpdateData(const InviteCampaignUserProfile& data) override { _plate->SetData(*data.Profile, data.Status); }
    const ProfileRelationShipView& Plate() const { return *_plate; }

    FIELDS(_button, _plate)

  private:
    Ptr<ProfileRelationShipView> _plate;
};

class InviteeListView : public SelectableVerticalGridListManager<InviteeListCell, InviteCampaignUserProfile> {
  public:
    Stream<InviteCampaignUserProfile> OnMissionProgress() const { return AddSE(OnSelected()); }
    const Stream<>& OnClose() const { return _onClose; }

  protected:
    // Keeps the base class's own wiring and adds the two events of the plate. AddTo binds each
    // subscription to the cell; the lambdas use this, so the view has to outlive its cells.
    void ListenTo(InviteeListCell& cell) override {
        SelectableVerticalGridListManager::ListenTo(cell);
        cell.Plate().OnClose().Subscribe([this] { _onClose.Publish(); }).AddTo(cell);
        cell.Plate().OnStatusChanged().Subscribe([this](const Relation& changed) { Remember(changed); }).AddTo(cell);
    }

  private:
    using Relation = std::pair<int64_t, FriendStatus>;

    /// Updates the list's data, so that a recycled cell shows the new relation.
    void Remember(const Relation& relation) {
        auto rows = DataList();
        // Matches by profile id, because the event carries an id and a status but no row index.
        for (int i = 0; i < rows.Count(); ++i)
            if (rows[i].Profile->Id == relation.first)
                rows[i].Status = relation.second;
    }

    Subject<> _onClose;
};

const Stream<>& InviteeListPopup::OnClose() const { return _inviteeListView->OnClose(); }

Task<> InviteeListPopup::ShowAsync(UserInviteCampaignMaster::Row master) {
    SetTitle(master->CampaignName);
    BindTips(*_tipsButton);
    std::vector<InviteCampaignUserProfile> invitees =
        co_await ApiClient::Create<IMissionService>().GetInvitedUsersListAsync(Player::Data()->Profile->Id);
    // Reads the size before the list is moved into SetList below. Three invitees and a limit of
    // ten pass 3 and 10 to the text.
    _subtitle->SetText(
        Format(DefinedGameTextType::InvitedPlayersCount, int(invitees.size()), master->InvitePlayerLimit));
    _inviteeListView->OnMissionProgress().Subscribe(
        [master](const InviteCampaignUserProfile& invitee) { ShowProgressAsync(master, invitee).Forget(); });
    OnClose().Subscribe([this] { HideAsync().Forget(); });
    _inviteeListView->Initialize();
    _inviteeListView->SetList(std::move(invitees));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

Task<> InviteeMissionProgressPopup::ShowAsync(UserInviteCampaignMaster::Row master, InviteCampaignUserProfile invitee,
                                              OrderedMap<int, MissionGroupState> missionProgress) {
    SetTitle(master->CampaignName);
    BindTips(*_tipsButton);
    _subtitle->SetText(Format(DefinedGameTextType::InvitedPlayersAchievementStatus, invitee.Profile->Nickname));
    std::vector<MissionCellModel> rows;
    // Flattens groups, panels and details into one row per detail. An id without a master row is
    // left out, so two panels with three and two known details give five rows. The loops must
    // finish before the map is moved into the shared pointer below.
    for (const auto& [groupId, group] : missionProgress)
        for (const auto& [panelId, panel] : group.Panels)
            for (const auto& [detailId, detail] : panel.Values)
                if (const auto mission = MissionDetailMaster::GetOrDefault(detailId))
                    rows.emplace_back(mission, detail.Value);
    _missionProgressListView->Initialize(
        {.MissionGroupStateDataList = std::make_shared<OrderedMap<int, MissionGroupState>>(std::move(missionProgress)),
         .IsMyMission = false});
    _missionProgressListView->SetList(std::move(rows));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav

COMPONENT(Zav::InviteeListCell)
COMPONENT(Zav::InviteeListView)
COMPONENT(Zav::InviteeListPopup)
COMPONENT(Zav::InviteeMissionProgressPopup)
