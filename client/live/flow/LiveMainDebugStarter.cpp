#include "client/app/ZavDebugStarter.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/live/play/TrainingLiveManager.h"
#include "engine/scene/AssetStore.h"

namespace Zav {

/// The live that the debug starter opens, read from LiveMainDebug.settings. Every field is optional, and so is the
/// file.
class LiveMainDebugSettings : public Asset {
  public:
    bool _isMedley = false, _isTraining = false, _isSugoroku = false, _isMovie = false;

    FIELDS(_isMedley, _isTraining, _isSugoroku, _isMovie)
};

/// Plays a live without the screens before it, and without a play id from the server.
class LiveMainDebugStarter : public ZavDebugStarter<LiveMainPresenter> {
  protected:
    Task<> InitializeAsync(LiveMainPresenter& live) override {
        const auto settings = AssetStore::BuiltIn()->Load<LiveMainDebugSettings>("settings/LiveMainDebug");
        const bool isTraining = settings->_isTraining;
        auto startInfo =
            LiveStartInfo::CreateMock(settings->_isMedley && !isTraining, false, false, settings->_isSugoroku);
        if (settings->_isMovie) { // stores the video mode as the player's choice
            auto& chosen = MovieModeSaveData::Instance();
            chosen.OnMusicIds.insert(startInfo->Charts.front()->Master->Music()->Id);
            chosen.Save();
        }
        if (isTraining) {
            startInfo->IsTraining = true;
            const auto manager = live.UiCanvas()->GetComponentsInChildren<TrainingLiveManager>(true).at(0);
            co_await manager->InitializeAsync(startInfo);
            manager->MainLoopAsync().Forget();
            co_return;
        }
        co_await live.InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, true));
        co_await live.PlayMusicInfoAnimationAsync();
        live.PlayAsync(0).Forget();
    }
};

} // namespace Zav

COMPONENT(Zav::LiveMainDebugStarter)
