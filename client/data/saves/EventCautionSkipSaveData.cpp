#include "client/data/saves/EventCautionSkipSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "shared/masters/EventMaster.h"

TYPE_NAME(Zav::EventCautionSkipSaveData)

namespace Zav {

bool EventCautionSkipSaveData::IsSkipCaution() const {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    return !event || event->Id == _skipEventId;
}

void EventCautionSkipSaveData::SaveSkipEventId() {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    if (!event)
        return;
    _skipEventId = event->Id;
    Save();
}

} // namespace Zav
