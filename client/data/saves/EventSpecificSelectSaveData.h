#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The set list for which the deck screens last showed the bonus of a medley event.
struct EventSpecificSelectSaveData : Zarodor::SaveData::SaveData<EventSpecificSelectSaveData> {
    int AggregationId = 0;

    FIELDS(AggregationId)
};

} // namespace Zav
