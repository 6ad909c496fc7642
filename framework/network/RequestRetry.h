#pragma once
#include "framework/network/RequestException.h"

namespace Zarodor::Network {

/// Calls `attempt` until it succeeds or the handler returns false; without a handler the first failure is final.
/// Returns whether it succeeded. Exceptions other than request failures propagate.
Task<bool> RequestWithRetryAsync(std::function<Task<>()> attempt, RetryConfirmErrorHandler retryConfirm);

} // namespace Zarodor::Network
