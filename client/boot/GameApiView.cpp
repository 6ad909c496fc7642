#include "client/boot/GameApiView.h"

#include "client/app/ConnectingIndicator.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/PopupWaits.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/title/MaintenancePopup.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/popups/GenericPopup.h"

namespace Zav {

void GameApiView::ShowConnecting(bool isVisible) { ConnectingIndicator::SetVisible(isVisible); }

Task<> GameApiView::ShowMessageAsync(std::string message, std::string button) {
    return Popup().ShowOkPopupAsync(std::move(message), std::move(button));
}

Task<> GameApiView::ShowMaintenanceAsync(std::string notice) {
    auto popup = co_await PopupCreator::CreateAsync<MaintenancePopup>();
    co_await popup->ShowAsync(std::move(notice));
}

Task<> GameApiView::ShowAnnouncementAsync(GenericPopupData announcement) {
    auto popup = co_await PopupCreator::CreateAsync<GenericPopup>();
    co_await popup->ShowAsync(std::move(announcement));
    if (popup)
        co_await popup->WaitHideAsync();
}

Task<> GameApiView::DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) {
    return DownloadModule::DownloadAsync(std::move(files), DownloadModule::WorkerCount, true, {}, DownloadUIType::Unit);
}

Task<> GameApiView::ShowNoticeAsync(std::string message) { return Popup().ShowOkPopupAsync(std::move(message)); }

Task<bool> GameApiView::ConfirmAfterErrorAsync(std::string question) {
    return Popup(DefinedGameTextType::Error).ShowOkCancelPopupAsync(std::move(question));
}

Task<bool> GameApiView::AskToRetryAsync(std::string message) {
    return Popup().ShowOkCancelPopupAsync(std::move(message), DefinedGameTextType::ReturnToTitle,
                                          DefinedGameTextType::Retry);
}

void GameApiView::ReturnToTitle() {
    AdvPlayer::Cancel(); // a story is not part of a screen, and would stay on top of the title
    PopupWaits::Cancel();
    PopupRoot::DestroyAllPopups();
    SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
}

void GameApiView::GoToSugorokuMapSelect() {
    PopupRoot::DestroyAllPopups();
    NotBuilt("the maps of the board game");
}

} // namespace Zav
