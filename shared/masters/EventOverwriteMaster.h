#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(EventOverwriteType, EventName, CharacterImage, EventLogo)

/// A temporary override of an event's name or picture.
struct EventOverwriteMaster : MasterBase<int, EventOverwriteMaster> {
    int Id = 0;
    int EventId = 0;
    EventOverwriteType Type = EventOverwriteType::EventName;
    std::string OverwriteData; ///< the name; or the name of the picture, without its extension
    DateTime StartDate;
    DateTime EndDate;

    static Row GetOverwriteMasterOrDefault(int eventId, EventOverwriteType type, DateTime now);

    FIELDS(Id, EventId, Type, OverwriteData, StartDate, EndDate)
};

ENUM(EventGroupDisplayType, StringType, UnitLogoType)

/// A heading above some of an event's stories.
struct EventGroupMaster : MasterBase<int, EventGroupMaster> {
    int Id = 0;
    int EventId = 0;
    int GroupId = 0;
    EventGroupDisplayType DisplayType = EventGroupDisplayType::StringType;
    std::string Argument; ///< the text, or the id of the unit

    FIELDS(Id, EventId, GroupId, DisplayType, Argument)
};

} // namespace Shared
