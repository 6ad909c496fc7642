#include "client/app/ZavDebugStarter.h"

#include "client/api/ApiClient.h"
#include "client/app/GameApiView.h"
#include "client/scenes/title/LoginSaveData.h"
#include "client/scenes/title/TitlePresenter.h"

namespace Zav {

Task<> EnterGameAsync() {
    // Nobody is asked whether the files may be downloaded: a run without a person would wait for ever.
    ApiView::SetCurrent(nullptr);
    co_await ApiClient::InitializeAsync(LoginSaveData::InitUrl);
    co_await TitlePresenter::EnterAsync();
    ApiView::SetCurrent(std::make_shared<GameApiView>());
}

} // namespace Zav
