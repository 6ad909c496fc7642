#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct EventMaster;

/// Which action cards a growth event favours. Keyed by event; rates are in ten-thousandths.
struct GrowthSpecificBonusMaster : MasterBase<int, GrowthSpecificBonusMaster> {
    int EventId = 0;
    std::vector<int> CardIds;
    int BonusRate = 0;
    int SameCharacterBonusRate = 0; ///< of a card that trains a member of its own character

    RowOf<EventMaster> Event() const;

    FIELDS(EventId, CardIds, BonusRate, SameCharacterBonusRate)
};

} // namespace Shared
