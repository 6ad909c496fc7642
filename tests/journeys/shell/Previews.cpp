/*
 * Shows three message popups with fixed texts: a question with two buttons, a titled notice and a
 * maintenance notice. The question goes through the Popup() helper and drops the answer, while the
 * other two are created through PopupCreator first and then shown.
 */
#include "client/app/popups/Popup.h"
#include "client/scenes/title/MaintenancePopup.h"
#include "client/ui/popups/GenericPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(SimplePopup) { co_await Popup().ShowOkCancelPopupAsync("Leave this screen?\nYour changes will be lost."); }

PREVIEW(GenericPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<GenericPopup>();
    co_await popup->ShowAsync(
        {.Title = "News from the harbour",
         .Contents = InformationContent::Create("Five new songs have arrived. Thank you for playing!", "")});
}

PREVIEW(MaintenancePopup) {
    const auto popup = co_await PopupCreator::CreateAsync<MaintenancePopup>();
    co_await popup->ShowAsync("We are tuning the servers from 14:00 to 16:00.\nPlease come back later.");
}

} // namespace Zav
