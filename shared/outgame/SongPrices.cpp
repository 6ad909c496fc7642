#include "shared/outgame/SongPrices.h"

namespace Shared {
namespace {

/// Whether the song has a price of its own, because it is limited or its category has no medal.
bool HasSpecialPrice(const MusicMaster& music) { return music.IsLimitedUnlock || !CanPurchase(music.Category); }

} // namespace

MusicCellExchangeMaster::Row GetSpecialPrice(const MusicMaster& music) {
    if (auto price = MusicCellExchangeMaster::GetOrDefault(music.Id))
        return price;
    throw Error(Format("{0}がMusicCellExchangeMasterにありません", music.Id));
}

int GetPurchaseStockId(const MusicMaster& music) {
    return HasSpecialPrice(music) ? GetSpecialPrice(music)->StockID : GetPurchaseStockId(music.Category);
}

int GetPrice(const MusicMaster& music, const StockMaster& stock) {
    return HasSpecialPrice(music) ? GetSpecialPrice(music)->Value : stock.ConsumeAmount;
}

} // namespace Shared
