// The lives that blocks of the board offer.
#include "client/api/ApiClient.h"
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuEnemySelectView.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

Task<> SugorokuMapViewPresenter::StartLiveAsync(SugorokuLive) { NotBuilt("the song selection of the board game"); }

Task<std::optional<SugorokuLive>> SugorokuMapViewPresenter::SelectVSLiveBlockAsync(std::vector<SugorokuLive> lives) {
    return _enemySelect->SelectEnemyAsync(std::move(lives), _mapModel, _itemModel);
}

Task<> SugorokuMapViewPresenter::ExecuteStrongEnemyFinishLiveActionAsync() {
    const auto result =
        co_await ApiClient::Create<ISugorokuService>().StrongVersusResultAsync(_mapModel->MapMaster->Id);
    co_await ParameterUpAnimationAsync(SugorokuBlockType::StrongVersus, result);
    if (result.ReturnGridId != 0)
        co_await MoveWarpAsync(result.ReturnGridId);
    else
        _mapModel->RemoveStrongEnemy();
}

Task<> SugorokuMapViewPresenter::ShowVersusResultAsync(SugorokuLiveResultInfo) {
    NotBuilt("the result of a live against an opponent of the board game");
}

} // namespace Zav
