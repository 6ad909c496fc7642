#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveModes.h"

namespace Zav {

/// Completes when all participants have arrived. Throws an `RpcException` when the connection is lost first.
Task<> WaitAsync(SyncServerInfo info);

} // namespace Zav
