#include "client/boot/LocalErrors.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/data/player/Player.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/input/Touches.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"
#include "shared/services/ISystemService.h"

#include <map>
#include <system_error>

namespace Zav {
namespace {

constexpr const char* DiskIsFull = "There is not enough free storage on this device.\nPlease free some and try again.";
/// An error that repeats by itself is only logged, as it would reopen the popup for ever. One that comes back after the
/// player has touched the screen is shown again, unless it is thrown all the time.
struct ShownErrors {
    bool isPopupOpen = false;
    bool isTouched = false;              ///< since the popup was closed
    std::map<std::string, double> times; ///< when each was last thrown
};
PerApplication<ShownErrors> shown;

bool IsDiskFull(const std::string& description) {
    return Contains(description, std::generic_category().message(ENOSPC)) ||
           Contains(description, std::generic_category().message(EDQUOT));
}

Task<> ShowAsync(std::string message, bool needsDownload) {
    bool staysHere = true, isClosed = false;
    const Disposing closing =
        Zarodor::Popup::PopupObserver::Instance().OnHidePopup().Subscribe([&isClosed] { isClosed = true; });
    try {
        shown->isPopupOpen = true;
        co_await NextFrame(); // the failed flow releases its input blocks first
        const auto blocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
        staysHere = !co_await Popup(DefinedGameTextType::Error)
                         .ShowOkCancelPopupAsync(std::move(message), "Close", DefinedGameTextType::ReturnToTitle);
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    shown->isPopupOpen = shown->isTouched = false;
    if (!isClosed) // it has gone with the screen that failed, perhaps unread
        shown->times.clear();
    if (!staysHere)
        ApiView::Current().ReturnToTitle();
    else if (needsDownload && Player::Data())
        ApiClient::Create<ISystemService>().PingAsync().Forget(); // any call downloads the missing files
    co_await While([] { return !Touches::WentDown(); });
    shown->isTouched = true;
}

void Show(const std::string& description, std::string message, bool needsDownload = false) {
    constexpr double AllTheTime = 1; ///< seconds between two throws, at most
    const auto [last, isNew] = shown->times.try_emplace(description);
    const bool repeats = !isNew && (!shown->isTouched || Time::RealNow() - last->second < AllTheTime);
    last->second = Time::RealNow();
    if (!shown->isPopupOpen && (needsDownload || !repeats))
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
        if (IsDiskFull(description))
            Show(DiskIsFull, DiskIsFull); // many files may fail one after another
        else
            Show(description, ToText(DefinedGameTextType::Internal));
    }
}

} // namespace Zav
