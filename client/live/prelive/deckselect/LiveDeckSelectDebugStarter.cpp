#include "client/app/ZavDebugStarter.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"

namespace Zav {

/// Prepares a single-player live with a sample song. Since no song list was opened before, the live returns to this
/// screen.
class LiveDeckSelectDebugStarter : public ZavDebugStarter<LiveDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(LiveDeckSelectPresenter& screen) override {
        auto startInfo = LiveStartInfo::CreateMock();
        startInfo->IsRehearsal = false;
        startInfo->WayBack = {&ScreenClass()};
        return screen.InitializeAsync(std::move(startInfo));
    }
};

} // namespace Zav

COMPONENT(Zav::LiveDeckSelectDebugStarter)
