#include "client/boot/LocalErrors.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/data/player/Player.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISystemService.h"

#include <set>
#include <system_error>

namespace Zav {
namespace {

struct ShownErrors {
    bool isPopupOpen = false;
    /// Errors that were thrown while the popup was open. They are only logged: one that repeats every frame would
    /// reopen the popup for ever.
    std::set<std::string> unprompted;
};
PerApplication<ShownErrors> shown;

bool IsDiskFull(const std::string& description) {
    return Contains(description, std::generic_category().message(ENOSPC)) ||
           Contains(description, std::generic_category().message(EDQUOT));
}

Task<> ShowAsync(std::string message, bool needsDownload) {
    bool staysHere = true;
    try {
        shown->isPopupOpen = true;
        co_await NextFrame(); // the failed flow releases its input blocks first
        const auto blocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
        staysHere = !co_await Popup(DefinedGameTextType::Error)
                         .ShowOkCancelPopupAsync(std::move(message), "Close", DefinedGameTextType::ReturnToTitle);
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    shown->isPopupOpen = false;
    if (!staysHere)
        ApiView::Current().ReturnToTitle();
    else if (needsDownload && Player::Data())
        co_await ApiClient::Create<ISystemService>().PingAsync(); // any call downloads the missing files
}

void Show(const std::string& description, std::string message, bool needsDownload = false) {
    if (shown->isPopupOpen)
        shown->unprompted.insert(description);
    else if (needsDownload || !shown->unprompted.contains(description))
        ShowAsync(std::move(message), needsDownload).Forget();
}

} // namespace

void ShowLocalError(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const OperationCanceled&) {
    } catch (const RpcException&) { // the API client shows these
    } catch (const Zarodor::AssetManagement::DamagedFileError& damage) {
        Show(damage.what(), "A game file is damaged and will be downloaded again.\nPlease try again afterwards.", true);
    } catch (...) {
        const std::string description = Describe(error);
        Show(description, IsDiskFull(description)
                              ? "There is not enough free storage on this device.\nPlease free some and try again."
                              : ToText(DefinedGameTextType::Internal));
    }
}

} // namespace Zav
