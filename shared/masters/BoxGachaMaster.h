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

/// A gacha that draws from a box until it is empty, and then continues with the next box.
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
    /// The content of a full box without its featured reward. `step` counts the boxes from 1; the last box repeats
    /// forever.
    std::vector<BoxGachaTableMaster::Row> GetBox(int step) const;
    /// The rewards that the player can choose as the featured one.
    std::vector<BoxGachaTableMaster::Row> GetJackpots() const { return BoxGachaTableMaster::GetTable(JackpotTableId); }

    FIELDS(Id, TableIds, JackpotTableId, StockId, StockAmount, CardId, BackgroundCard)
};

} // namespace Shared
