#include "client/app/ZavDebugStarter.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/Player.h"
#include "client/scenes/title/LoginSaveData.h"
#include "shared/services/IUserService.h"

namespace Zav {

Task<> EnterGameAsync() {
    co_await ApiClient::InitializeAsync(LoginSaveData::InitUrl);
    co_await LoginSaveData::LoginAsync();
    auto player = co_await ApiClient::Create<IUserService>().GetFullUserInfoAsync(); // the files come with it
    Player::SetData(std::make_shared<UserResponse>(std::move(player)));
    SoundPlayer::SE().ReloadAcb(0);
}

} // namespace Zav
