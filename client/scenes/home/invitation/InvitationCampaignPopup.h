#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/CampaignMasters.h"

namespace Zav {

class InvitationCampaignPresenter;
class Tab;

struct InvitationCampaignHelper {
    static Task<> ShowTipsAsync(bool isOnlyInviteeTips);
    static Task<> ShareInvitationCodeAsync(UserInviteCampaignMaster::Row master, std::string code);
    /// Completes when the notice is open.
    static Task<> OutOfCampaignTermPopupAsync();
};

/// Shows the player's own invitation code on one tab, and an input field for another player's code on the other. Each
/// `ShowAsync` completes when the popup is open; if the first tab cannot be filled, the popup is destroyed before it is
/// visible.
class InvitationCampaignPopup : public ZavPopupContentBase {
  public:
    /// The values are also the indexes of the tabs.
    enum class InvitationType { Inviter, Invitee };

    Task<> ShowAsync(UserInviteCampaignMaster::Row master);
    /// For a link with a code, which is submitted at once if the player may still enter one.
    Task<> ShowAsync(UserInviteCampaignMaster::Row master, std::string invitationCode);

    MORE_FIELDS(ZavPopupContentBase, _tab, _tipsButton, _presenter)

  private:
    using ZavPopupContentBase::ShowAsync;

    Task<> InitializeAsync(UserInviteCampaignMaster::Row master, InvitationType type);
    Task<> ValidateCodeAsync(std::string code, UserInviteCampaignMaster::Row master);
    Task<> GoToMissionsAsync();

    Ptr<Tab> _tab;
    Ptr<Button> _tipsButton;
    Ptr<InvitationCampaignPresenter> _presenter;
    int _selectedTabIndex = 0;
};

} // namespace Zav
