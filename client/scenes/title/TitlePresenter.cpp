#include "client/scenes/title/TitlePresenter.h"

#include "client/ApplicationVersion.h"
#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"

COMPONENT(Zav::TitlePresenter)

namespace Zav {

Task<> TitlePresenter::InitializeAsync() {
    SceneManager::ClearBackSceneStack(); // nothing lies behind the title
    _playerId->SetText(Format(DefinedGameTextType::PlayerID, LoginSaveData::Instance().PlayerId()));
    _appVersion->SetText(Format(DefinedGameTextType::AppVersion, ApplicationVersion));
    _startButton->SetInteractable(false);
    AddSE(_startButton->OnClick(), OutgameSE::Start).Subscribe([this] { StartGameAsync().Forget(); });
    return FadeModuleBase::InitializeAsync();
}

Task<> TitlePresenter::FinishOpenAsync() {
    co_await FadeModuleBase::FinishOpenAsync();
    if (!LoginSaveData::InitUrl.empty())
        co_await ApiClient::InitializeAsync(LoginSaveData::InitUrl);
    _startButton->SetInteractable(true);
}

Task<> TitlePresenter::StartGameAsync() {
    _startButton->SetInteractable(false);
    try {
        if (!LoginSaveData::InitUrl.empty())
            co_await EnterAsync();
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
    } catch (...) {
        if (_startButton)
            _startButton->SetInteractable(true);
        throw;
    }
}

Task<> TitlePresenter::EnterAsync() {
    co_await LoginSaveData::LoginAsync();
    co_await Player::InitializeAsync(DeleteAccountCallback);
    MusicNameOrder::SortAndAssignStaticAsync().Forget();
    SoundPlayer::SE().ReloadAcb(0);
}

void TitlePresenter::DeleteAccountCallback() {
    LoginSaveData& record = LoginSaveData::Instance();
    record.UpdateToken("");
    record.UpdatePlayerId("");
    record.Save();
}

} // namespace Zav
