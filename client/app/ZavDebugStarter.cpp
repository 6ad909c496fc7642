#include "client/app/ZavDebugStarter.h"

#include "client/api/ApiView.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/title/TitlePresenter.h"

namespace Zav {

Task<> EnterGameAsync() {
    if (Player::Data())
        co_return;
    SkipsLoginAnnouncements = true;
    // No view, so that nobody is asked whether files may be downloaded: an unattended run would wait for ever.
    auto view = ApiView::SetCurrent(nullptr);
    co_await LoginSaveData::ConnectAsync();
    co_await TitlePresenter::EnterAsync();
    if (TutorialManager::IsTutorialInProgress()) // the tutorial would lead away from the requested screen
        co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::None);
    ApiView::SetCurrent(std::move(view));
    DeepLinkManager::SetEnabled(true); // the first screen may be another than home
    if (!TipsSaveData::IsExist()) {    // the way to every song leads through this screen
        TipsSaveData seen;
        seen.SceneNames = {"LiveDeckSelect"};
        seen.Save();
    }
}

} // namespace Zav
