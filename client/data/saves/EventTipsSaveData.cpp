/*
 * Records the explained events and uses each new entry to prune the list.
 */
#include "client/data/saves/EventTipsSaveData.h"

#include "client/data/Term.h"
#include "shared/masters/EventMaster.h"

TYPE_NAME(Zav::EventTipsSaveData)

namespace Zav {

void EventTipsSaveData::SetDisplayed(int eventId) {
    // Dropping the given id as well keeps it in the list just once when it is set again.
    std::erase_if(_displayedEventIds, [=](int id) {
        const auto event = EventMaster::GetOrDefault(id);
        return id == eventId || !event || !IsValidTerm(*event);
    });
    _displayedEventIds.push_back(eventId);
    Save();
}

} // namespace Zav
