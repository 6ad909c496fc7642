#pragma once
#include "client/Namespace.h"
#include "engine/core/Cancellation.h"

namespace Zav {

/// Ends the flows that wait for a popup when the player returns to the title or follows a deep link, where they would
/// otherwise continue: their wait throws `OperationCanceled`. Leaving a screen in any other way only closes its popups.
struct PopupWaits {
    /// Cancelled by the next `Cancel`.
    static CancellationToken Token();
    static void Cancel();
};

} // namespace Zav
