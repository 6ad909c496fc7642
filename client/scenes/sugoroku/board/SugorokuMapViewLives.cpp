// The lives that blocks of the board offer.
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuEnemySelectView.h"
#include "client/scenes/sugoroku/live/SugorokuMusicSelectPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuVSLiveResultPopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

Task<> SugorokuMapViewPresenter::StartLiveAsync(SugorokuLive live) {
    return SugorokuMusicSelectPresenter::LoadAsync(std::move(live), _mapModel);
}

Task<std::optional<SugorokuLive>> SugorokuMapViewPresenter::SelectVSLiveBlockAsync(std::vector<SugorokuLive> lives) {
    const Disposing headers = HideHeaderUI();
    const auto release = InputBlockController::ForceReleaseTemporary();
    co_return co_await _enemySelect->SelectEnemyAsync(std::move(lives), _mapModel, _itemModel);
}

Task<> SugorokuMapViewPresenter::ExecuteStrongEnemyFinishLiveActionAsync() {
    const auto result =
        co_await ApiClient::Create<ISugorokuService>().StrongVersusResultAsync(_mapModel->MapMaster->Id);
    co_await ParameterUpAnimationAsync(SugorokuBlockType::StrongVersus, result);
    if (result.ReturnGridId != 0)
        co_await MoveWarpAsync(result.ReturnGridId);
    else
        _mapView->RemoveCharacter();
}

Task<> SugorokuMapViewPresenter::ShowVersusResultAsync(SugorokuLiveResultInfo result) {
    const auto release = InputBlockController::ForceReleaseTemporary();
    co_await ShowPopupAsync<SugorokuVSLiveResultPopup>(std::move(result));
}

} // namespace Zav
