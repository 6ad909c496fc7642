/*
 * Fills the menu popup of the title and runs its actions. The server is contacted before the
 * buttons are bound, so a failed ping leaves no half-working menu. Help and credits first fetch
 * the tables they read, because they can be opened without a login. Deleting the account takes two
 * confirmations, then the server call, then an event for subscribers, and ends in a fresh title
 * scene unless another scene is already loading.
 */
#include "client/scenes/title/TitleMenuPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/LoginSaveData.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/scenes/title/transfer/TransferPopup.h"
#include "client/ui/popups/LongTextPopup.h"
#include "client/ui/support/ContactPopup.h"
#include "client/ui/support/HelpPopup.h"
#include "client/ui/support/StaffCreditSelectSeasonPopup.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/services/ISystemService.h"

COMPONENT(Zav::TitleMenuPopup)

namespace Zav {
namespace {

/// Before the first login the tables are not on the device, so this downloads them.
Task<> DownloadTablesAsync(std::vector<std::string> names) {
    using namespace Zarodor::AssetManagement;
    // Blocks input until this coroutine ends, on the early return and on an exception too.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    // For example, "HelpMaster" becomes "Master/HelpMaster.msgpack".
    for (std::string& name : names)
        name = "Master/" + name + ".msgpack";
    if (RevisionManager::Instance().GetNeedsDownloadFiles(names).empty())
        co_return;
    for (const std::string& path : names)
        co_await RevisionManager::Instance().DownloadAsync(path);
    // Drops what was cached before the download, so that the new files are read.
    MasterLoader::ClearCacheAll();
}

} // namespace

Task<> TitleMenuPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::Menu);
    // The response brings the revision of the files, so it comes before any button that can start
    // a download.
    co_await ApiClient::Create<ISystemService>().PingAsync();

    AddSE(_contactButton->OnClick()).Subscribe([this] { ShowHelpAsync().Forget(); });
    LongTextPopup::SetFileTrigger(_licenseButton->OnClick(), DefinedGameTextType::License, "license");
    SetShowPopup<TransferPopup>(
        AddSE(_transferButton->OnClick()),
        [menu = Ptr<TitleMenuPopup>(this)](TransferPopup& popup) { return popup.ShowAsync(menu); });
    SetShowPopup<RecoveryRequestPopup>(AddSE(_recoveryRequestButton->OnClick()));
    AddSE(_deleteUserAccountButton->OnClick()).Subscribe([this] { DeleteAccountAsync().Forget(); });
    AddSE(_creditButton->OnClick()).Subscribe([this] { ShowCreditsAsync().Forget(); });
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> TitleMenuPopup::ShowHelpAsync() {
    const std::vector<std::string> tables{"HelpMaster", "HelpCategoryMaster"};
    co_await DownloadTablesAsync(tables);
    co_await HideAsync();
    co_await ShowPopupAsync<HelpPopup>(true, false);
}

Task<> TitleMenuPopup::ShowCreditsAsync() {
    const std::vector<std::string> tables{"CommonValueMaster", "StaffCreditMaster", "StaffCreditSeasonMaster",
                                          "LoadingTipsMaster"};
    co_await DownloadTablesAsync(tables);
    // The menu stays open behind the season choice and closes only if that returns true. It may
    // have been destroyed during the wait.
    if (co_await StaffCreditSelectSeasonPopup::ShowAsync(true) && IsAlive())
        co_await HideAsync();
}

Task<> TitleMenuPopup::DeleteAccountAsync() {
    // Without a token there is no account to delete, so the player gets an error instead of the
    // two questions.
    if (LoginSaveData::Instance().Token().empty()) {
        co_await Popup(DefinedGameTextType::Error).ShowOkPopupAsync(DefinedGameTextType::AccountNotFoundError);
        co_return;
    }
    if (!co_await Popup::ForDeletion(DefinedGameTextType::DeleteAccountHeader)
             .ShowOkCancelPopupAsync(DefinedGameTextType::DeleteAccountConfirm))
        co_return;
    if (!co_await Popup::ForDeletion(DefinedGameTextType::DeleteAccountFinalHeader)
             .ShowOkCancelPopupAsync(DefinedGameTextType::DeleteAccountFinalConfirm))
        co_return;

    HideAsync().Forget();
    // C++ does not allow co_await in a catch block, so the status is kept here and the error popup
    // follows after it. Zero means that nothing was refused. Exceptions other than RpcException
    // leave the method and skip the scene load.
    int refusal = 0;
    try {
        co_await LoginSaveData::DeleteUserAccountAsync();
        _onDeleteAccount.Publish();
        co_await Popup(DefinedGameTextType::DeleteAccountFinishHeader)
            .ShowOkPopupAsync(DefinedGameTextType::DeleteAccountFinish);
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    if (refusal)
        co_await Popup().ShowApiErrorPopupAsync(refusal);
    if (!SceneManager::IsLoading()) // a failed call may have started to load the title
        SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
}

} // namespace Zav
