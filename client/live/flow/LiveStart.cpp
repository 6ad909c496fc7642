/*
 * Takes the player from a screen into a live: it holds back deep links, blocks input, plays an
 * introduction and then runs the load. Both `OpenAsync` overloads end in `OpenAfterAsync` and
 * differ only in the introduction they pass. If either step throws, `CancelAsync` closes the
 * introduction, provided that the calling screen still exists.
 */
#include "client/live/flow/LiveStart.h"

#include "client/app/links/DeepLinkManager.h"
#include "client/data/live/LiveMode.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Finally.h"
#include "engine/core/Scene.h"
#include "framework/input/InputBlockController.h"

namespace Zav {
namespace {

using Introduction = std::function<Task<>()>;

Task<> OpenAfterAsync(Ptr<LiveStart::IModule> caller, Introduction introduce, std::function<Task<>()> load) {
    const Disposing links = DeepLinkManager::Suspend(); // until the live does
    const auto open = [=](Held) -> Task<> {
        auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        co_await introduce();
        // Called before the release below, so that the load's block can take over without a gap in
        // which input gets through.
        Task<> loading = load();
        block.Dispose(); // the screen load has its own block
        co_await loading;
    };
    co_await OnError<std::exception>(Hold(open), [caller] { return caller ? LiveStart::CancelAsync() : Done(); });
}

Task<> IntroduceAsync(std::shared_ptr<const LiveStartInfo> live, Ptr<LiveStart::IModule> caller) {
    // A mode may bring its own introduction. Without one, the cut-in shows the cards that the mode
    // lists.
    if (auto own = live->Mode().IntroduceAsync(*live, caller))
        return std::move(*own);
    LiveStart::Cards cards;
    for (const auto& card : live->Mode().GetCards(*live))
        cards.push_back(card->Master());
    return LiveStartCutinModule::ShowAsync(std::move(cards), std::move(caller));
}

} // namespace

Task<> LiveStart::OpenAsync(Ptr<IModule> caller, std::shared_ptr<const LiveStartInfo> live,
                            std::function<Task<>()> load) {
    return OpenAfterAsync(caller, [live, caller] { return IntroduceAsync(live, caller); }, std::move(load));
}

Task<> LiveStart::OpenAsync(Ptr<IModule> caller, Cards cards, std::function<Task<>()> load) {
    // The cards are captured by value, because the introduction may run after this function has
    // returned.
    return OpenAfterAsync(
        caller, [cards, caller] { return LiveStartCutinModule::ShowAsync(cards, caller); }, std::move(load));
}

Task<> LiveStart::CancelAsync() {
    if (const auto club = Scenes::Find<ClubBackgroundModule>(true))
        club->ResetScreenFramePosition();
    co_await LiveStartCutinModuleBase::CancelAsync();
}

} // namespace Zav
