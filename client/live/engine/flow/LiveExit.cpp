/*
 * Leads out of a live, either back to the screen it was started from or to the title.
 */
#include "client/live/engine/flow/LiveExit.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

// Takes the pointer by value, so the start info outlives the waits. It must not be null.
Task<> LiveExit::GoBackAsync(std::shared_ptr<const LiveStartInfo> startInfo) {
    const ComponentClass* screen = startInfo->BackSceneType;
    const auto& event = startInfo->BackSceneAvailableTerm;
    // A screen without a term has no time limit. Home follows when the term is over or no matching
    // screen could be returned to.
    if (screen && (!event || event->IsOpeningTerm(DateTimeHelper::Now())) &&
        co_await SceneManager::BackToAsync([screen](const ComponentClass& type) { return &type == screen; }))
        co_return;
    co_await SceneManager::BackToAsync<HomePresenter>();
}

void LiveExit::ReturnToTitle() {
    PopupRoot::DestroyAllPopups();
    // Not awaited, so the caller continues before the title has loaded.
    SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
}

} // namespace Zav
