/*
 * Copies the server's current staminas and recovery stocks into the player record; an empty answer
 * or an RpcException, which is only logged, changes nothing there.
 */
#include "client/data/player/PlayerStamina.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "engine/core/Log.h"
#include "shared/services/IUserService.h"

namespace Zav {

Task<> RefreshStaminaAsync() {
    try {
        if (const auto now = co_await ApiClient::Create<IUserService>().GetStaminaAndUpdatedRecoveryStocksAsync()) {
            Player::UpdateStamina(*now);
            Player::UpdateStocks(now->Stocks);
        }
    } catch (const RpcException& error) {
        Log::Warning(error.what());
    }
}

} // namespace Zav
