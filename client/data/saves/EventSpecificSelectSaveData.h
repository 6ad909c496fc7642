#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/RaidBossMaster.h"

namespace Zav {

/// The set list of a medley event, or the boss of a raid, whose bonus the deck screens show.
struct EventSpecificSelectSaveData : Zarodor::SaveData::SaveData<EventSpecificSelectSaveData> {
    int AggregationId = 0;

    FIELDS(AggregationId)
};

/// The bosses that the player can choose there: those of the event that are present and have pictures of their own.
std::vector<RaidBossMaster::Row> GetSelectableRaidBosses(int eventId);
/// The one chosen last, or else the first. Null when there is none.
RaidBossMaster::Row GetSelectedRaidBoss(int eventId);

} // namespace Zav
