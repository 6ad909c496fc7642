/*
 * Offers each press of the back key to the newest listener that is not stale. If that one
 * declines, the press goes to `refused`, not to an older listener.
 */
#include "engine/input/BackKey.h"

#include "engine/core/Scheduler.h"
#include "engine/core/Time.h"

#include <memory>
#include <vector>

namespace engine {
namespace {

struct Listener {
    std::function<bool()> handle, isStale;

    // A listener without a handler counts as stale, too.
    bool IsStale() const { return !handle || (isStale && isStale()); }
};

std::vector<std::shared_ptr<Listener>> listeners;
std::function<bool()> isIgnored;
uint64_t nextHeardFrame;
std::function<void()> refused;

bool Handle() {
    for (size_t i = listeners.size(); i-- > 0;)
        if (auto listener = listeners[i]; !listener->IsStale())
            return listener->handle();
    return false;
}

} // namespace

Disposable BackKey::Listen(std::function<bool()> handle, std::function<bool()> isStale) {
    std::erase_if(listeners, [](auto& listener) { return listener->IsStale(); });
    auto listener = std::make_shared<Listener>(std::move(handle), std::move(isStale));
    listeners.push_back(listener);
    // Erasing does nothing if `Listen` or `Shutdown` has already removed the listener.
    return Disposable([listener] { std::erase(listeners, listener); });
}

void BackKey::Press() {
    Scheduler::Call([] {
        if (Time::Frame() < nextHeardFrame || (isIgnored && isIgnored()))
            return;
        if (!Handle() && refused)
            refused();
    });
}

void BackKey::IgnoreWhile(std::function<bool()> condition) { isIgnored = std::move(condition); }
// Called in frame 10, it ignores presses in frames 10 and 11.
void BackKey::IgnoreUntilNextUpdate() { nextHeardFrame = Time::Frame() + 2; }
void BackKey::SetRefused(std::function<void()> listener) { refused = std::move(listener); }

void BackKey::Shutdown() {
    listeners.clear();
    isIgnored = nullptr;
    nextHeardFrame = 0;
    refused = nullptr;
}

} // namespace engine
