/*
 * Opens the popup that shares a setlist, with a medley from the service, and the one that submits
 * a score log, with a mock result.
 */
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
    // The player's club must hold at least one medley, since the first is taken without a check.
    co_await SetlistSharePopup::OpenAsync(club.Medleys.front());
}

PREVIEW(SubmitScoreLogPopUp) {
    const auto popup = co_await PopupCreator::CreateAsync<SubmitScoreLogPopUp>();
    co_await popup->ShowAsync(LiveResultData::CreateMock());
}

} // namespace Zav
