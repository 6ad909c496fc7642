#pragma once
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"

// What songs cost. A row that is missing is an error in the tables, and throws.

namespace Shared {

/// The price of a song on special sale, which is sold for that alone.
MusicCellExchangeMaster::Row GetSpecialPrice(const MusicMaster& music);
/// The stock that buys the song for oneself; 0 where nothing does.
int GetPurchaseStockId(const MusicMaster& music);
/// How much of one of its stocks the song takes.
int GetPrice(const MusicMaster& music, const StockMaster& stock);

} // namespace Shared
