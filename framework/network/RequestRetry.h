#pragma once
#include "framework/network/RequestException.h"

namespace Zarodor::Network {

/// Makes a web request, by calling `attempt`, until it succeeds or the handler answers false. Without a handler one
/// failure is enough. Gives whether it succeeded; errors that are no request's are raised.
Task<bool> RequestWithRetryAsync(std::function<Task<>()> attempt, RetryConfirmErrorHandler retryConfirm);

} // namespace Zarodor::Network
