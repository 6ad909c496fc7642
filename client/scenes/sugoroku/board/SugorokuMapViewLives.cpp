// The lives that blocks of the board offer.
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuEnemySelectView.h"

namespace Zav {

Task<> SugorokuMapViewPresenter::StartLiveAsync(SugorokuLive) { NotBuilt("the song selection of the board game"); }

Task<std::optional<SugorokuLive>> SugorokuMapViewPresenter::SelectVSLiveBlockAsync(std::vector<SugorokuLive> lives) {
    return _enemySelect->SelectEnemyAsync(std::move(lives), _mapModel, _itemModel);
}

Task<> SugorokuMapViewPresenter::ExecuteStrongEnemyFinishLiveActionAsync() {
    NotBuilt("the end of a fight with a strong opponent of the board game");
}

Task<> SugorokuMapViewPresenter::ShowVersusResultAsync(SugorokuLiveResultInfo) {
    NotBuilt("the result of a live against an opponent of the board game");
}

} // namespace Zav
