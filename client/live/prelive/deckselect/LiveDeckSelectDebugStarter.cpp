#include "client/app/ZavDebugStarter.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"

namespace Zav {

/// Prepares a solo live of a sample song. As no songs were chosen before it, the live leads back here.
class LiveDeckSelectDebugStarter : public ZavDebugStarter<LiveDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(LiveDeckSelectPresenter& screen) override {
        auto startInfo = LiveStartInfo::CreateMock();
        startInfo->BackSceneType = &ScreenClass();
        return screen.InitializeAsync(std::move(startInfo));
    }
};

} // namespace Zav

COMPONENT(Zav::LiveDeckSelectDebugStarter)
