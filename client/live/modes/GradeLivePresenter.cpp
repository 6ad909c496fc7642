/*
 * Plays one chart of a grade run, without assists or retry. The shared `GradeData` links the
 * charts: each start sends the `PlayId` held so far and replaces it with the returned one, which
 * `FinishOpenAsync` then plays under.
 */
#include "client/live/modes/GradeLivePresenter.h"

#include "client/api/ApiClient.h"
#include "client/data/live/GradeData.h"
#include "client/data/options/AssistOption.h"
#include "client/live/play/NormalPauseManager.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/services/IGradeService.h"

COMPONENT(Zav::GradeLivePresenter)

namespace Zav {

Task<> GradeLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    AssistOption::Current().SetOffAll(); // only for this live: the change is discarded with the screen
    co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false));
    GradeData& run = GradeData::Current();
    run.PlayId = co_await ApiClient::Create<IGradeService>().StartAsync(
        {run.PlayId, startInfo->GradeMaster->Id, startInfo->ChartIds().front(), startInfo->DeckId});
}

Task<> GradeLivePresenter::FinishOpenAsync() { return _mainModule->PlayAsync(GradeData::Current().PlayId); }

// Tied to destruction, so the player's own assists also come back when the live is abandoned.
void GradeLivePresenter::OnDestroy() { AssistOption::Discard(); }

} // namespace Zav
