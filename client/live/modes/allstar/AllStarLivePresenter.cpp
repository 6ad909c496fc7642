/*
 * Runs a live on the main module: setup hands it the costumes and shuffled skills, and after the
 * opening it plays the song's introduction and then the live, under the id that setup received
 * from the server.
 */
#include "client/live/modes/allstar/AllStarLivePresenter.h"

#include "client/data/live/LiveMode.h"
#include "client/live/play/NormalPauseManager.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::AllStarLivePresenter)

namespace Zav {

Task<> AllStarLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    const LiveMode& mode = startInfo->Mode();
    auto skills = LiveSkillModel::CreateLiveSkillModel(mode.GetCards(*startInfo));
    Zarodor::Extensions::Shuffle(skills); // the cut-ins follow this order
    co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false),
                                          mode.GetClothIds(*startInfo), std::move(skills));
    // Comes last, so that a failure while loading the main module reports no start.
    _playId = co_await mode.StartAsync(startInfo);
}

Task<> AllStarLivePresenter::FinishOpenAsync() {
    co_await _mainModule->PlayMusicInfoAnimationAsync();
    co_await _mainModule->PlayAsync(_playId);
}

} // namespace Zav
