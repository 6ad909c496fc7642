/*
 * Opens the list of blocked players and passes it the action for a selected player, which loads
 * the profile. The manager finishes loading before the base initialises the screen.
 */
#include "client/scenes/profile/BlockListPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/scenes/profile/blocks/BlockList.h"

namespace Zav {

class BlockListDebugStarter : public ZavDebugStarter<BlockListPresenter> {
  protected:
    Task<> InitializeAsync(BlockListPresenter& scene) override {
        // The inherited overload without arguments would leave the manager uninitialised, so a
        // default context is passed.
        return scene.InitializeAsync(std::make_shared<BlockListOpenContext>());
    }
};

Task<> BlockListPresenter::InitializeAsync(std::shared_ptr<BlockListOpenContext> context) {
    _titleHeaderModule->UpdateData("Block", "List");
    co_await _manager->InitializeAsync({.OnSelectedAsync = &UserProfilePresenter::LoadAsync}, std::move(context));
    co_await StandardSceneBase::InitializeAsync();
}

Task<> BlockListPresenter::LoadAsync() {
    return OpenScreenAsync<BlockListPresenter>(std::make_shared<BlockListOpenContext>());
}

} // namespace Zav

COMPONENT(Zav::BlockListPresenter)
COMPONENT(Zav::BlockListDebugStarter)
