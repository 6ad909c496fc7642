#pragma once
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"

// The prices of songs. A missing row is an error in the tables, and throws.

namespace Shared {

/// The price of a song that is not sold for its category's medals.
MusicCellExchangeMaster::Row GetSpecialPrice(const MusicMaster& music);
/// The stock that buys the song for the player; 0 if there is none.
int GetPurchaseStockId(const MusicMaster& music);
/// The price of the song in one of its stocks.
int GetPrice(const MusicMaster& music, const StockMaster& stock);

} // namespace Shared
