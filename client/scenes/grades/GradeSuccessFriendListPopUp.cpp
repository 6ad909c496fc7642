/*
 * Fetches the profiles of friends who passed one grade and opens a popup with a cell for each,
 * where a click on a profile hides the popup.
 */
#include "client/scenes/grades/GradeSuccessFriendListPopUp.h"

#include "client/api/ApiClient.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/services/IGradeService.h"

COMPONENT(Zav::GradeSuccessFriendListCell)
COMPONENT(Zav::GradeSuccessFriendListView)
COMPONENT(Zav::GradeSuccessFriendListPopUp)

namespace Zav {

void GradeSuccessFriendListCell::UpdateData(const std::shared_ptr<UserProfile>& profile) {
    _profileView->SetData(*profile);
    // UpdateData can run again on the same cell with another profile, so the flag keeps one
    // subscription; otherwise one click would run the callback several times.
    if (!std::exchange(_isSubscribed, true))
        _profileView->OnLoadUserProfileClick().Subscribe(
            [close = Context().onClickedProfileInfo] { close().Forget(); });
}

Task<> GradeSuccessFriendListPopUp::ShowAsync(GradeMusicListMaster::Row master) {
    SetTitle(DefinedGameTextType::GradeSuccessFriend);
    auto profiles = co_await ApiClient::Create<IGradeService>().GetSuccessGradeFriendProfilesAsync(master->SeasonId,
                                                                                                   master->GradeStep);
    // The list can call back after the popup is gone, so the pointer is tested at the click.
    _gradeSuccessFriendListView->Initialize(
        {[popup = Ptr<GradeSuccessFriendListPopUp>(this)] { return popup ? popup->HideAsync() : Done(); }});
    _gradeSuccessFriendListView->SetList(std::move(profiles));
    co_await AddCloseButtonAsync("Close");
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
