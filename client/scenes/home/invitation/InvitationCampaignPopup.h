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

/// The player's own invitation code on one tab, the entry of somebody else's on the other. Each `ShowAsync` completes
/// when the popup is open; if the first tab cannot be filled, the popup is destroyed unseen.
class InvitationCampaignPopup : public ZavPopupContentBase {
  public:
    /// Also the index of the tab.
    enum class InvitationType { Inviter, Invitee };

    Task<> ShowAsync(UserInviteCampaignMaster::Row master);
    /// For a link with a code, which is entered at once if the player may still enter one.
    Task<> ShowAsync(UserInviteCampaignMaster::Row master, std::string invitationCode);

    MORE_FIELDS(ZavPopupContentBase, _tab, _tipsButton, _presenter)

  private:
    using ZavPopupContentBase::ShowAsync;

    Task<> InitializeAsync(UserInviteCampaignMaster::Row master, InvitationType type);
    Task<> ValidateCodeAsync(std::string code, UserInviteCampaignMaster::Row master);
    Task<> GoToMissionsAsync();
    Disposable DestroyUnlessOpened();

    Ptr<Tab> _tab;
    Ptr<Button> _tipsButton;
    Ptr<InvitationCampaignPresenter> _presenter;
    int _selectedTabIndex = 0;
    bool _isOpened = false;
};

} // namespace Zav
