/*
 * Runs a practice live through the `TrainingLiveManager` in the main module's canvas.
 * `InitializeAsync` finds and prepares that manager, so it must have completed before
 * `FinishOpenAsync` starts the main loop.
 */
#include "client/live/flow/TrainingLivePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/data/GameText.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/play/TrainingLiveManager.h"
#include "shared/services/ILiveService.h"

COMPONENT(Zav::TrainingLivePresenter)

namespace Zav {

/// Opens a practice live with a sample song.
class TrainingLiveDebugStarter : public ZavDebugStarter<TrainingLivePresenter> {
  protected:
    Task<> InitializeAsync(TrainingLivePresenter& screen) override {
        auto startInfo = LiveStartInfo::CreateMock();
        startInfo->IsTraining = startInfo->IsRehearsal = true;
        return screen.InitializeAsync(std::move(startInfo));
    }
};

Task<> TrainingLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    // Needs at least one chart, and only the first is reported. If the request throws, the manager
    // is never set up.
    co_await ApiClient::Create<ILiveService>().StartTrainingLiveAsync(startInfo->Charts.front()->Master->Id);
    // The canvas must contain a manager, because the first one found is used without a fallback.
    _manager = _mainModule->UiCanvas()->GetComponentsInChildren<TrainingLiveManager>(true).at(0);
    co_await _manager->InitializeAsync(startInfo);
    _mainModule->ShowOptionTips(ToText(DefinedGameTextType::TrainingLiveFinish));
}

Task<> TrainingLivePresenter::FinishOpenAsync() { return _mainModule->ExitOnFailureAsync(_manager->MainLoopAsync()); }

} // namespace Zav

COMPONENT(Zav::TrainingLiveDebugStarter)
