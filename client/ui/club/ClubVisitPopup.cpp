#include "client/ui/club/ClubVisitPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/PopupExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"
#include "client/ui/friends/FriendSelectPopup.h"
#include "shared/services/IDJBoothService.h"

COMPONENT(Zav::ClubVisitPopup)

namespace Zav {

// ---- the visit

Task<> ClubVisitModel::VisitRandomAsync(bool isDirectMedley) {
    const int64_t userId = co_await ApiClient::Create<IDJBoothService>().GetRandomUserIdAsync();
    co_await LoadSceneAsync(isDirectMedley, userId);
}

Task<> ClubVisitModel::VisitFriendAsync(bool isDirectMedley) {
    const auto self = std::static_pointer_cast<ClubVisitModel>(shared_from_this());
    return WithPopupAsync<FriendSelectPopup>([self, isDirectMedley](FriendSelectPopup& popup) {
        self->_friendSelectPopup = popup;
        popup.SetTitle(DefinedGameTextType::FriendVisit);
        return popup.ShowAsync({
            .OnSelectedAsync = [=](int64_t userId) { return self->LoadSceneAsync(isDirectMedley, userId); },
            .UpdateSelectButton =
                [](Button& button, const FriendProfile&) {
                    button.GetComponentInChildren<Label>(true)->SetText(ToText(DefinedGameTextType::Visit));
                },
            .OnLoadUserProfile = [self] { self->HideFriends(); },
        });
    });
}

void ClubVisitModel::HideFriends() {
    if (_friendSelectPopup)
        _friendSelectPopup->HideAsync().Forget();
}

Task<> ClubVisitModel::LoadSceneAsync(bool isDirectMedley, int64_t userId) {
    if (!isDirectMedley) {
        HideFriends();
        co_return co_await ClubPresenter::LoadAsync(userId);
    }
    const UserClubResponse club = co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(userId);
    const auto medley = std::ranges::find_if(club.Medleys, &DJBoothMedley::IsActive);
    if (medley == club.Medleys.end())
        co_return co_await Popup().ShowOkPopupAsync(DefinedGameTextType::SetlistNotSet);
    HideFriends();
    const auto startInfo = std::make_shared<LiveStartInfo>();
    startInfo->IsDirectOtherMedley = true;
    startInfo->SetDJBoothData(club, medley->Title, /*isSharedSetList*/ false);
    MedleyDifficultySelectPresenter::Load(medley->MusicIds, startInfo);
}

// ---- the popup

Task<> ClubVisitPopup::OpenAsync(bool isDirectMedley) { co_await ShowPopupAsync<ClubVisitPopup>(isDirectMedley); }

Task<> ClubVisitPopup::ShowAsync(bool isDirectMedley) {
    SetTitle(DefinedGameTextType::ClubVisit);
    const auto model = std::make_shared<ClubVisitModel>();
    SetCloseThen(AddSE(_randomVisitButton->OnClick()), *this, [=] { return model->VisitRandomAsync(isDirectMedley); });
    SetCloseThen(AddSE(_friendVisitButton->OnClick()), *this, [=] { return model->VisitFriendAsync(isDirectMedley); });
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav

HREF_TARGET(Popup, "ClubVisitPopup",
            [](const Zav::HrefValue& value) { return Zav::ClubVisitPopup::OpenAsync(value.Text(1) == "true"); })
