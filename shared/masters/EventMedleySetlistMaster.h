#pragma once
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/ISpecificBonusMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

/// A medley that an event offers. Keyed by aggregation: each has a ranking of its own.
struct EventMedleySetlistMaster : MasterBase<int, EventMedleySetlistMaster>, ISpecificBonusMaster {
    int AggregationId = 0;
    std::string Name;
    std::vector<int> MusicIds;
    int RequiredPoint = 0; ///< the points that unlock it
    int Order = 0;
    DateTime StartDate;
    DateTime EndDate;

    EventAggregationBaseMaster::Row Aggregation() const { return EventAggregationBaseMaster::Get(AggregationId); }

    int GetStackBonusEventId() const override { return Aggregation()->EventId; }

    FIELDS(AggregationId, Name, MusicIds, RequiredPoint, Order, StartDate, EndDate, SpecificBonusCharacterIds,
           BonusCardIds, CharacterMatchParameterBonusId, CardMatchParameterBonusIds)
};

} // namespace Shared
