#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;

/// One kind of reward in a box.
struct BoxGachaTableMaster : MasterBase<int, BoxGachaTableMaster> {
    int Id = 0;
    int TableId = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;
    int MaxCount = 0;
    int AscendingSortId = 0;

    bool IsJackpot(int boxGachaId) const;
    static std::vector<Row> GetTable(int tableId);

    FIELDS(Id, TableId, Category, RewardId, Amount, MaxCount, AscendingSortId)
};

/// A box that is drawn empty, again and again, each time with other contents.
struct BoxGachaMaster : MasterBase<int, BoxGachaMaster> {
    int Id = 0;
    std::vector<int> TableIds; ///< by step
    int JackpotTableId = 0;
    int StockId = 0;
    int StockAmount = 0;
    int CardId = 0;
    int BackgroundCard = 0;

    StockMaster::Row Stock() const { return StockMaster::Get(StockId); }
    RowOf<CardMaster> Card() const;
    /// The content of a full box without its featured reward. `step` counts the boxes from 1; there is no end to the
    /// last one.
    std::vector<BoxGachaTableMaster::Row> GetBox(int step) const;
    /// What the player can choose as the featured reward.
    std::vector<BoxGachaTableMaster::Row> GetJackpots() const { return BoxGachaTableMaster::GetTable(JackpotTableId); }

    FIELDS(Id, TableIds, JackpotTableId, StockId, StockAmount, CardId, BackgroundCard)
};

} // namespace Shared
