#include "client/app/screens/TryAsync.h"

namespace Zav {

Task<bool> TryAsync(Ptr<Component> owner, std::function<Task<>()> step) {
    const CancellationToken destroyed = owner->DestroyToken();
    std::exception_ptr error;
    try {
        co_await step();
    } catch (...) {
        error = std::current_exception();
    }
    destroyed.ThrowIfCanceled();
    if (error)
        Scheduler::ReportUnobserved(error);
    co_return !error;
}

} // namespace Zav
