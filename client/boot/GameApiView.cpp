/*
 * Carries out what the API layer asks of the user interface by passing it on to popups, the
 * connecting indicator, the downloader and the scene manager. Most methods hand over their text
 * and return the other side's task. The two that leave for another screen first cancel and remove
 * what belongs to the current flow, then start the load without waiting for it.
 */
#include "client/boot/GameApiView.h"

#include "client/app/ConnectingIndicator.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/PopupWaits.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/title/MaintenancePopup.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/popups/GenericPopup.h"

namespace Zav {

void GameApiView::ShowConnecting(bool isVisible) { ConnectingIndicator::SetVisible(isVisible); }

Task<> GameApiView::ShowErrorAsync(int statusCode, std::string button) {
    return Popup().ShowApiErrorPopupAsync(statusCode, std::move(button));
}

Task<> GameApiView::ShowMessageAsync(std::string message, std::string button) {
    return Popup().ShowOkPopupAsync(std::move(message), std::move(button));
}

Task<> GameApiView::ShowMaintenanceAsync(std::string notice) {
    co_await ShowPopupAndWaitAsync<MaintenancePopup>(std::move(notice));
}

Task<> GameApiView::ShowAnnouncementAsync(GenericPopupData announcement) {
    co_await ShowPopupAndWaitAsync<GenericPopup>(std::move(announcement));
}

Task<> GameApiView::DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) {
    return DownloadModule::DownloadAsync(std::move(files), {.UIType = DownloadUIType::Unit});
}

// What counts is whether the search finds a SimplePopup, not the type of the component passed in.
bool GameApiView::IsMessage(const Ptr<Component>& popup) const {
    return bool(popup->GetComponentInChildren<SimplePopup>(true));
}

Task<> GameApiView::ShowNoticeAsync(std::string message) { return Popup().ShowOkPopupAsync(std::move(message)); }

Task<bool> GameApiView::ConfirmAfterErrorAsync(std::string question) {
    return Popup(DefinedGameTextType::Error).ShowOkCancelPopupAsync(std::move(question));
}

// False means that the player chose the title. Nothing here goes there, so the caller has to act
// on the answer, for instance with ReturnToTitle.
Task<bool> GameApiView::AskToRetryAsync(std::string message) {
    return Popup().AskToGoOnAsync(std::move(message), DefinedGameTextType::ReturnToTitle);
}

// Returns while the title is still loading, so a flow that calls this must end itself; the
// download retry in GlobalInitializer throws OperationCanceled right afterwards.
void GameApiView::ReturnToTitle() {
    AdvPlayer::Cancel(); // a story is not part of a screen, and would stay on top of the title
    PopupWaits::Cancel();
    PopupRoot::DestroyAllPopups();
    SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
}

void GameApiView::GoToSugorokuMapSelect() {
    AdvPlayer::Cancel();
    PopupWaits::Cancel();
    PopupRoot::DestroyAllPopups();
    // The list itself clears the back stack. A screen that was still loading fails now, which restores the stack.
    SceneManager::LoadSceneAsync<SugorokuMapSelectPresenter>([](SugorokuMapSelectPresenter&) {
        // Called by the load rather than straight after starting it, as a stack restored by
        // another failing load would otherwise bring the old entries back.
        SceneManager::ClearBackSceneStack();
    }).Forget();
}

} // namespace Zav
