#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/masters/StockMaster.h"

namespace Shared {

struct AttributeMaster;
struct RarityMaster;

/// The cost of a limit break. The first one is 1.
struct LimitBreakItemMaster : MasterBase<int, LimitBreakItemMaster> {
    int Id = 0;
    int RarityId = 0;
    int AttributeId = 0;
    int LimitBreakCount = 0;
    int StockId = 0;
    int Amount = 0;

    StockMaster::Row Stock() const { return StockMaster::Get(StockId); }
    RowOf<RarityMaster> Rarity() const;
    RowOf<AttributeMaster> Attribute() const;

    FIELDS(Id, RarityId, AttributeId, LimitBreakCount, StockId, Amount)
};

/// The cost of a stack step. The filters are 0 where any card matches.
struct CardStackItemMaster : MasterBase<int, CardStackItemMaster> {
    int Id = 0;
    int StackCount = 0;
    int AttributeId = 0;
    int CharacterId = 0;
    int RarityId = 0;
    int StockId = 0;
    int Amount = 0;

    StockMaster::Row Stock() const { return StockMaster::Get(StockId); }

    FIELDS(Id, StackCount, AttributeId, CharacterId, RarityId, StockId, Amount)
};

} // namespace Shared
