#include "client/live/flow/LiveStart.h"

#include "client/app/links/DeepLinkManager.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

Task<> LiveStart::OpenAsync(Ptr<IModule> caller, Cards cards, std::function<Task<>()> load) {
    DeepLinkManager::SetEnabled(false);
    std::exception_ptr error;
    try {
        auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        co_await LiveStartCutinModule::ShowAsync(std::move(cards), caller);
        Task<> loading = load();
        block.Dispose(); // the screen load has its own block
        co_return co_await loading;
    } catch (...) {
        error = std::current_exception();
    }
    if (caller)
        co_await CancelAsync();
    std::rethrow_exception(error);
}

LiveStart::Cards LiveStart::GetCards(const LiveStartInfo& live) {
    Cards cards;
    for (const auto& card : live.GetOwnDeckCards())
        cards.push_back(card->Master());
    return cards;
}

Task<> LiveStart::CancelAsync() {
    if (const auto club = Zarodor::Scene::SceneManager::GetModule<ClubBackgroundModule>())
        club->ResetScreenFramePosition();
    co_await LiveStartCutinModuleBase::CancelAsync();
    DeepLinkManager::SetEnabled(true);
}

} // namespace Zav
