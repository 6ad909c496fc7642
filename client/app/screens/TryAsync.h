#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

#include <functional>

namespace Zav {

/// Runs a step that must not keep the player from what comes after it: a failure is reported, and returned as false.
/// Throws `OperationCanceled` when the owner is gone.
Task<bool> TryAsync(Ptr<Component> owner, std::function<Task<>()> step);

} // namespace Zav
