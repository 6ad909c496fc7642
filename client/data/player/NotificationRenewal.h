#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Keeps the notifications of the `Player` true until the token is cancelled. Every answer of the server brings them,
/// but they also change with time, because days and terms begin and end on the hour. So this asks for them in each hour
/// in which nothing else has. The player does not notice a failure, and it is tried again.
Task<> RenewNotificationsAsync(CancellationToken token);

} // namespace Zav
