#include "client/live/modes/GradeLivePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/data/live/GradeData.h"
#include "client/data/options/AssistOption.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/services/IGradeService.h"

COMPONENT(Zav::GradeLivePresenter)

namespace Zav {

Task<> GradeLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    std::exception_ptr error;
    try {
        AssistOption& assist = AssistOption::Current(); // only for this live: it is discarded with the screen
        assist.SetOffAll();
        co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false));
        GradeData& run = GradeData::Current();
        run.PlayId = co_await ApiClient::Create<IGradeService>().StartAsync(
            {run.PlayId, startInfo->GradeMaster->Id, startInfo->ChartIds().front(), startInfo->DeckId});
        co_return;
    } catch (...) {
        error = std::current_exception();
    }
    // The screen before stays.
    AssistOption::Discard();
    co_await LiveStartCutinModuleBase::CancelAsync();
    DeepLinkManager::SetEnabled(true);
    std::rethrow_exception(error);
}

Task<> GradeLivePresenter::FinishOpenAsync() { return _mainModule->PlayAsync(GradeData::Current().PlayId); }

void GradeLivePresenter::OnDestroy() { AssistOption::Discard(); }

} // namespace Zav
