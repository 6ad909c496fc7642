/*
 * Keeps the pause and focus values, the quit and link streams and the waiting links in one state
 * object, built on first use and destroyed by Quit. Pause, focus and quit are published at once
 * through Notify, whereas links wait in a queue until BeginFrame finds a subscriber.
 */
#include "engine/device/ApplicationEvents.h"

#include "engine/core/Scheduler.h"

#include <deque>

namespace engine {
namespace {

struct Events {
    ReactiveProperty<bool> isPaused{false}, hasFocus{true};
    Subject<> quitting;
    Subject<std::string> linkOpened;
    std::deque<std::string> links;
};

std::unique_ptr<Events> events;

Events& All() {
    if (!events)
        events = std::make_unique<Events>();
    return *events;
}

/// Publishes an event. A subscriber's exception must not reach the code that reports the event.
template <class F> void Notify(F publish) {
    try {
        publish();
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
    // Reached after an exception too, since the catch above swallows it.
    Scheduler::RunDue();
}

} // namespace

const Stream<bool>& ApplicationEvents::Paused() { return All().isPaused.Changed(); }
bool ApplicationEvents::IsPaused() { return All().isPaused.Value(); }
const Stream<bool>& ApplicationEvents::Focused() { return All().hasFocus.Changed(); }
bool ApplicationEvents::HasFocus() { return All().hasFocus.Value(); }
const Stream<>& ApplicationEvents::Quitting() { return All().quitting; }
const Stream<std::string>& ApplicationEvents::LinkOpened() { return All().linkOpened; }

void ApplicationEvents::SetPaused(bool isPaused) {
    Notify([&] { All().isPaused.SetValue(isPaused); });
}

void ApplicationEvents::SetFocus(bool hasFocus) {
    Notify([&] { All().hasFocus.SetValue(hasFocus); });
}

void ApplicationEvents::OpenLink(std::string link) { All().links.push_back(std::move(link)); }

void ApplicationEvents::BeginFrame() {
    // Both conditions are tested again for each link, because a subscriber may unsubscribe or open
    // another link while handling one. What is left waits for a later frame.
    while (!All().links.empty() && All().linkOpened.HasSubscribers()) {
        // Leaves the queue before publishing, so a link whose subscriber throws is not delivered
        // again.
        std::string link = std::move(All().links.front());
        All().links.pop_front();
        Notify([&] { All().linkOpened.Publish(link); });
    }
}

void ApplicationEvents::Quit() {
    Notify([] { All().quitting.Publish(); });
    // Any later call builds a fresh state: not paused, focused, no links.
    events.reset();
}

} // namespace engine
