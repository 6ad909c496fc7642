#include "client/scenes/challenges/championship/ChampionshipLivePresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/hubs/SyncPoint.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AssistOption.h"
#include "client/live/play/NormalPauseManager.h"
#include "shared/services/IChampionshipService.h"

COMPONENT(Zav::ChampionshipLivePresenter)

namespace Zav {

Task<> ChampionshipLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    AssistOption::Current().SetOffAll(); // only for this live: the change is discarded with the screen
    co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false));
    std::tie(_playId, _syncInfo) =
        co_await ApiClient::Create<IChampionshipService>().StartAsync(startInfo->ChampionshipInfo->Id);
}

Task<> ChampionshipLivePresenter::FinishOpenAsync() {
    if (_syncInfo)
        co_await _mainModule->ExitOnFailureAsync(WaitAsync(*_syncInfo));
    co_await _mainModule->PlayAsync(_playId);
}

void ChampionshipLivePresenter::OnDestroy() { AssistOption::Discard(); }

} // namespace Zav
