#include "client/app/ZavDebugStarter.h"

#include "client/api/ApiClient.h"
#include "client/scenes/title/LoginSaveData.h"
#include "client/scenes/title/TitlePresenter.h"

namespace Zav {

Task<> EnterGameAsync() {
    co_await ApiClient::InitializeAsync(LoginSaveData::InitUrl);
    co_await TitlePresenter::EnterAsync();
}

} // namespace Zav
