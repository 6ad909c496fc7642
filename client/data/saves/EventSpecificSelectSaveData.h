#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The set list of a medley event whose bonus the deck screens showed last.
struct EventSpecificSelectSaveData : Zarodor::SaveData::SaveData<EventSpecificSelectSaveData> {
    int AggregationId = 0;

    FIELDS(AggregationId)
};

} // namespace Zav
