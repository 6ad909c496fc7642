#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveModes.h"

namespace Zav {

/// Ends when all participants are there. Raises an `RpcException` when the connection is lost before.
Task<> WaitAsync(SyncServerInfo info);

} // namespace Zav
