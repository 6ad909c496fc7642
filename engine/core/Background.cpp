#include "engine/core/Background.h"

#include "engine/core/FrameCost.h"
#include "engine/core/Scheduler.h"

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {
namespace {

std::mutex mutex;
std::condition_variable workAdded, delivered;
std::deque<std::function<void()>> work, deliveries;
std::map<int, std::string> pending;
int nextPending;
std::vector<std::thread> workers;
size_t idle; // workers that wait for work
bool stopping;
bool isAwaited; // only used on the main thread

size_t MostWorkers() {
    static const size_t most = std::max(2u, std::thread::hardware_concurrency());
    return most;
}

void Work() {
    std::unique_lock lock(mutex);
    for (;;) {
        ++idle;
        workAdded.wait(lock, [] { return stopping || !work.empty(); });
        --idle;
        if (stopping)
            return;
        auto next = std::move(work.front());
        work.pop_front();
        lock.unlock();
        next();
        next = nullptr; // destroys the captured values on this thread, outside the lock
        lock.lock();
    }
}

/// Runs only what is queued now: a delivery that queues another must not keep the frame from continuing.
void RunQueued() {
    std::unique_lock lock(mutex);
    for (size_t count = deliveries.size(); count > 0; --count) {
        auto next = std::move(deliveries.front());
        deliveries.pop_front();
        lock.unlock();
        try {
            next();
        } catch (...) {
            Scheduler::ReportUnobserved(std::current_exception());
        }
        next = nullptr;
        Scheduler::RunDue();
        lock.lock();
    }
}

/// Runs deliveries as they arrive. Returns whether nothing is left before the time has passed.
bool RunUntilIdle(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    for (;;) {
        RunQueued();
        FrameCost::Split();
        std::unique_lock lock(mutex);
        if (deliveries.empty() && pending.empty())
            return true;
        if (std::chrono::steady_clock::now() >= end ||
            !delivered.wait_until(lock, end, [] { return !deliveries.empty() || pending.empty(); }))
            return false;
    }
}

/// Ends the workers that were started after `Shutdown`. A thread that is left would abort the program at its exit.
struct AtExit {
    ~AtExit() { Background::Shutdown(); }
} atExit;

} // namespace

void Background::StartWorkers() {
    std::lock_guard lock(mutex);
    while (workers.size() < MostWorkers())
        workers.emplace_back(Work);
}

void Background::Start(std::function<void()> function) {
    std::lock_guard lock(mutex);
    work.push_back(std::move(function));
    workAdded.notify_one();
    if (!stopping && work.size() > idle && workers.size() < MostWorkers())
        workers.emplace_back(Work);
}

void Background::Deliver(std::function<void()> function) {
    std::lock_guard lock(mutex);
    deliveries.push_back(std::move(function));
    delivered.notify_all();
}

Background::Pending::Pending(std::string name) {
    std::lock_guard lock(mutex);
    _id = nextPending++;
    pending.emplace(_id, std::move(name));
}

Background::Pending::~Pending() {
    std::lock_guard lock(mutex);
    pending.erase(_id);
    delivered.notify_all();
}

void Background::SetAwaited(bool value) { isAwaited = value; }

void Background::RunDelivered(double seconds) { RunUntilIdle(isAwaited ? seconds : 0); }

void Background::RunAllDelivered(double seconds) {
    if (RunUntilIdle(seconds))
        return;
    std::lock_guard lock(mutex);
    std::string names;
    for (auto& [id, name] : pending)
        names += (names.empty() ? "" : ", ") + name;
    throw Error("work on other threads did not finish: " + names);
}

void Background::Shutdown() {
    isAwaited = false;
    std::vector<std::thread> ending;
    {
        std::lock_guard lock(mutex);
        stopping = true;
        ending.swap(workers);
        workAdded.notify_all();
    }
    for (auto& thread : ending)
        thread.join();

    std::deque<std::function<void()>> droppedWork, droppedDeliveries; // destroyed outside the lock
    std::lock_guard lock(mutex);
    stopping = false;
    droppedWork.swap(work);
    droppedDeliveries.swap(deliveries);
}

} // namespace engine
