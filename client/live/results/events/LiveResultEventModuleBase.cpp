/*
 * Fades result modules in and out, and keeps the map from event types to the functions that load
 * them.
 */
#include "client/live/results/events/LiveResultEventModuleBase.h"

#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::LiveResultEventModuleBase)

namespace Zav {
namespace {

// A local static exists from its first use, so registrations may run in any order during static
// initialization.
std::map<EventType, EventResultKind>& Kinds() {
    static std::map<EventType, EventResultKind> kinds;
    return kinds;
}

} // namespace

Task<> LiveResultEventModuleBase::CloseAsync() {
    co_await FadeModuleBase::CloseAsync();
    gameObject().SetActive(false);
}

Task<> LiveResultEventModuleBase::ShowAsync(CancellationToken skip) {
    return FadeTo(*_canvasGroup, 1, FadeTime).Wait(std::move(skip), WhenCanceled::CompleteQuietly);
}

const EventResultKind* EventResultKind::Find(EventType type) {
    const auto found = Kinds().find(type);
    return found == Kinds().end() ? nullptr : &found->second;
}

// For a type already present, the first entry stays and the result is false.
bool EventResultKind::Register(EventType type, EventResultKind kind) { return Kinds().emplace(type, kind).second; }

} // namespace Zav
