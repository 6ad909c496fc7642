#include "client/app/screens/TryAsync.h"

#include "client/app/popups/PopupWaits.h"

namespace Zav {

Task<bool> TryAsync(Ptr<Component> owner, std::function<Task<>()> step) {
    const CancellationToken destroyed = owner->DestroyToken(), left = PopupWaits::Token();
    std::exception_ptr error;
    try {
        co_await step();
    } catch (...) {
        error = std::current_exception();
    }
    destroyed.ThrowIfCanceled();
    left.ThrowIfCanceled(); // another screen is loading, and the next step could show a popup above it
    if (error)
        Scheduler::ReportUnobserved(error);
    co_return !error;
}

} // namespace Zav
