#include "client/app/ZavDebugStarter.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/title/TitlePresenter.h"

namespace Zav {

Task<> EnterGameAsync() {
    if (Player::Data())
        co_return;
    SkipsLoginAnnouncements = true;
    // Nobody is asked whether the files may be downloaded: a run without a person would wait for ever.
    auto view = ApiView::SetCurrent(nullptr);
    co_await ApiClient::InitializeAsync(LoginSaveData::InitUrl);
    co_await TitlePresenter::EnterAsync();
    if (TutorialManager::IsTutorialInProgress()) // which would lead away from the screen that was asked for
        co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::None);
    ApiView::SetCurrent(std::move(view));
}

} // namespace Zav
