#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct EventMaster : MasterBase<int, EventMaster> {
    int Id = 0;
    std::string Name;
    EventType Type = EventType::None;
    DateTime StartDate;
    DateTime ReceptionCloseDate; ///< points count until here
    DateTime ResultAnnouncementDate;
    DateTime EndDate;
    int StockId = 0;
    int StockAmountPerUse = 0;

    FIELDS(Id, Name, Type, StartDate, ReceptionCloseDate, ResultAnnouncementDate, EndDate, StockId, StockAmountPerUse)
};

} // namespace Shared
