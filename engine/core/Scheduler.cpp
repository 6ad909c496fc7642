/*
 * Holds one list of waiters per phase and a single queue of coroutines that are due. `Run` tests a
 * phase's waiters and moves those that are ready into the queue, which `RunDue` works through in
 * order. Tasks without an owner form a separate linked list, so that `Shutdown` can find and
 * destroy them.
 */
#include "engine/core/Scheduler.h"

#include "engine/core/Log.h"

#include <utility>
#include <vector>

namespace engine {
namespace {

std::vector<Scheduler::Waiter*> waiting[3];
std::vector<std::coroutine_handle<>> due;
bool running;
Scheduler::Detached* firstDetached;
std::function<void(std::exception_ptr)> unobservedHandler;

} // namespace

void Scheduler::Add(Phase phase, Waiter& waiter, std::coroutine_handle<> coroutine) {
    waiter._coroutine = coroutine;
    waiting[int(phase)].push_back(&waiter);
}

void Scheduler::Resume(std::coroutine_handle<> coroutine) { due.push_back(coroutine); }

void Scheduler::Run(Phase phase) {
    auto& waiters = waiting[int(phase)];
    // Waiters added meanwhile are appended, and tested in the next frame.
    const size_t count = waiters.size();
    size_t kept = 0;
    for (size_t i = 0; i < count; ++i) {
        Waiter* waiter = waiters[i];
        if (!waiter->Test()) {
            // Compacts the list in place. With three waiters of which the second is ready, the
            // third moves to index 1, and the erasure below removes index 2 but leaves waiters
            // that were appended meanwhile.
            waiters[kept++] = waiter;
            continue;
        }
        Resume(waiter->_coroutine);
        RunDue();
    }
    waiters.erase(waiters.begin() + ptrdiff_t(kept), waiters.begin() + ptrdiff_t(count));
}

void Scheduler::RunDue() {
    // A nested call returns here and leaves its work to the outer loop, which also picks up what
    // was appended.
    if (running || due.empty())
        return;
    running = true;
    // The handle is copied before resuming, because the coroutine may append to `due` and so move
    // its elements.
    for (size_t i = 0; i < due.size(); ++i) // more may become due meanwhile
        std::coroutine_handle(due[i]).resume();
    due.clear();
    running = false;
}

void Scheduler::SetUnobservedErrorHandler(std::function<void(std::exception_ptr)> handler) {
    unobservedHandler = std::move(handler);
}

void Scheduler::ReportUnobserved(std::exception_ptr error) noexcept {
    if (!unobservedHandler)
        return Log::Unhandled(error);
    try {
        unobservedHandler(error);
    } catch (...) {
        // Logs the handler's own exception, as nothing may leave a `noexcept` function.
        Log::Unhandled(std::current_exception());
    }
}

void Scheduler::Detach(Detached& task) {
    task.next = firstDetached;
    if (firstDetached)
        firstDetached->previous = &task;
    firstDetached = &task;
}

void Scheduler::Forget(Detached& task) {
    if (task.previous)
        task.previous->next = task.next;
    else
        firstDetached = task.next;
    if (task.next)
        task.next->previous = task.previous;
}

void Scheduler::Shutdown() {
    // Destroying a coroutine runs its destructors, which may make others due or release further tasks.
    do {
        for (auto& waiters : waiting)
            waiters.clear();
        due.clear();
        if (Detached* task = firstDetached) {
            // Unlinked first, so that the list does not point to a task whose coroutine is gone.
            Forget(*task);
            task->coroutine.destroy();
        }
    } while (firstDetached || !due.empty());
}

} // namespace engine
