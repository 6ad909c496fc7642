#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zav {

/// Scrolls a row of tabs so that this one is as near to its centre as possible, once the row has its width.
Task<> CenterInRowAsync(Ptr<Component> tab);

} // namespace Zav
