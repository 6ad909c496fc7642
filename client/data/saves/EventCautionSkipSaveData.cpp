/*
 * Remembers for which event the warning is silenced, by its id and its round, so that the warning
 * comes back when the event does.
 */
#include "client/data/saves/EventCautionSkipSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/saves/EventRound.h"

TYPE_NAME(Zav::EventCautionSkipSaveData)

namespace Zav {

bool EventCautionSkipSaveData::IsSkipCaution() const {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    // Both parts must match: if event 5 was stored and returns later, its start differs and the
    // player is warned again.
    return !event || (event->Id == _skipEventId && GetRoundOf(event->Id) == _skipEventStartTicks);
}

void EventCautionSkipSaveData::SaveSkipEventId() {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    if (!event)
        return;
    _skipEventId = event->Id;
    _skipEventStartTicks = GetRoundOf(event->Id);
    Save();
}

} // namespace Zav
