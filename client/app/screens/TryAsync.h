#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

#include <functional>

namespace Zav {

/// Runs an optional step: a failure is reported to the player and returned as false, so that the flow can continue.
/// Throws `OperationCanceled` when the owner is gone, or the player leaves it for the title or a link.
Task<bool> TryAsync(Ptr<Component> owner, std::function<Task<>()> step);

} // namespace Zav
