/*
 * Keeps one table from event type to panel, which registrations fill at startup and the event top
 * searches.
 */
#include "client/scenes/events/EventPanels.h"

namespace Zav {
namespace {

// A local static, because registrations in other .cpp files run during static initialization,
// whose order across files is not fixed.
std::map<EventType, EventPanel>& Panels() {
    static std::map<EventType, EventPanel> panels;
    return panels;
}

} // namespace

const EventPanel* EventPanel::Find(EventType type) {
    const auto found = Panels().find(type);
    return found == Panels().end() ? nullptr : &found->second;
}

// The first registration of a type stays; a second one changes nothing and returns false.
bool EventPanel::Register(EventType type, EventPanel panel) { return Panels().emplace(type, panel).second; }

} // namespace Zav
