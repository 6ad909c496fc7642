/*
 * Asks the server for the player's status in the fan activity and hides the whole object if there
 * is none. With a status, the setting for using up paid plays automatically is stored first, and
 * the status is then passed on to the initialization.
 */
#include "client/ui/stocks/VadozaderTicketView.h"

#include "client/api/ApiClient.h"
#include "client/data/live/VadozaderUtility.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderTicketView)

namespace Zav {

Task<> VadozaderTicketView::ShowAsync(bool inMulti) {
    const auto status = co_await ApiClient::Create<IVadozaderService>().GetSelfGlobalStatusAsync();
    gameObject().SetActive(status.has_value());
    if (!status)
        co_return;
    VadozaderUtility::SetAutoConsumePaidPlayCount(status->PlayCountData.IsAutoUsePlayCount);
    co_await InitializeAsync(*status, inMulti);
}

Task<> VadozaderTicketView::InitializeAsync(VadozaderSelfGlobalStatusResponse, bool) {
    NotBuilt("the strip of the fan activity");
}

Task<> VadozaderTicketView::UpdatePlayCountAsync(VadozaderPlayCountData) { NotBuilt("the strip of the fan activity"); }

} // namespace Zav
