#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/outgame/Campaigns.h"
#include "shared/outgame/Missions.h"

// Each `ShowAsync` completes when the popup is open.

namespace Zav {

class InviteeListView;
class MissionCellListView;

/// The players who have entered the player's invitation code.
class InviteeListPopup : public ZavPopupContentBase {
  public:
    /// If the list cannot be fetched, the popup is destroyed unseen.
    Task<> ShowAsync(UserInviteCampaignMaster::Row master);
    /// The player is leaving for somebody's profile.
    const Stream<>& OnClose() const;

    MORE_FIELDS(ZavPopupContentBase, _subtitle, _tipsButton, _inviteeListView)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<Label> _subtitle;
    Ptr<Button> _tipsButton;
    Ptr<InviteeListView> _inviteeListView;
};

/// How far one of them has come with the campaign's missions.
class InviteeMissionProgressPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync(UserInviteCampaignMaster::Row master, InviteCampaignUserProfile invitee,
                     OrderedMap<int, MissionGroupState> missionProgress);

    MORE_FIELDS(ZavPopupContentBase, _subtitle, _tipsButton, _missionProgressListView)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<Label> _subtitle; ///< shows markup literally
    Ptr<Button> _tipsButton;
    Ptr<MissionCellListView> _missionProgressListView;
};

} // namespace Zav
