/*
 * Repeats an attempt for as long as it fails with an HttpError and the handler agrees, passing the
 * handler each failure as a RequestException.
 */
#include "framework/network/RequestRetry.h"

#include "engine/net/Http.h"

namespace Zarodor::Network {

Task<bool> RequestWithRetryAsync(std::function<Task<>()> attempt, RetryConfirmErrorHandler retryConfirm) {
    for (;;) {
        std::optional<RequestException> failure;
        try {
            co_await attempt();
            co_return true;
        } catch (const HttpError& error) {
            failure.emplace(uint32_t(error.Status()), error.what());
        }
        // Asked outside the catch block, which may not contain co_await.
        if (!retryConfirm || !co_await retryConfirm(*failure))
            co_return false;
    }
}

} // namespace Zarodor::Network
