#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/SubmitScoreLogPopUp.h"
#include "client/scenes/club/share/SharePopups.h"
#include "shared/player/UserClubResponse.h"
#include "shared/services/IDJBoothService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(SetlistSharePopup) {
    const UserClubResponse club =
        co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(Player::Data()->Profile->Id);
    const DJBoothMedley medley = club.Medleys.front();
    const auto view = co_await ShareView::RenderAsync(medley, false);
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<SetlistSharePopup>();
    popup->SetTitle(DefinedGameTextType::SetlistShare);
    co_await popup->ShowAsync(medley.Title, view);
}

PREVIEW(SubmitScoreLogPopUp) {
    const auto popup = co_await PopupCreator::CreateAsync<SubmitScoreLogPopUp>();
    co_await popup->ShowAsync(LiveResultData::CreateMock());
}

} // namespace Zav
