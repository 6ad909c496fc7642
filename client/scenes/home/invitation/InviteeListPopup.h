#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/outgame/Campaigns.h"
#include "shared/outgame/Missions.h"

// Each `ShowAsync` completes when the popup is open.

namespace Zav {

class InviteeListView;
class MissionCellListView;

/// Lists the players who have entered the player's invitation code.
class InviteeListPopup : public ZavPopupContentBase {
  public:
    /// If the list cannot be loaded, the popup is destroyed before it is visible.
    Task<> ShowAsync(UserInviteCampaignMaster::Row master);
    /// Fires when the player opens somebody's profile.
    const Stream<>& OnClose() const;

    MORE_FIELDS(ZavPopupContentBase, _subtitle, _tipsButton, _inviteeListView)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<Label> _subtitle;
    Ptr<Button> _tipsButton;
    Ptr<InviteeListView> _inviteeListView;
};

/// Shows an invited player's progress in the campaign's missions.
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
