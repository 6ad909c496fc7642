#include "client/scenes/grades/GradeLivePresenter.h"

#include "client/data/live/LiveMode.h"
#include "client/data/options/AssistOption.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/scenes/grades/GradeData.h"

COMPONENT(Zav::GradeLivePresenter)

namespace Zav {

Task<> GradeLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    AssistOption::Current().SetOffAll(); // only for this live: the change is discarded with the screen
    co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false));
    GradeData::Current().PlayId = co_await startInfo->Mode().StartAsync(startInfo);
}

Task<> GradeLivePresenter::FinishOpenAsync() { return _mainModule->PlayAsync(GradeData::Current().PlayId); }

void GradeLivePresenter::OnDestroy() { AssistOption::Discard(); }

} // namespace Zav
