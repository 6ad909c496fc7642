#include "client/ui/events/raid/RaidSpecialGauge.h"

#include "client/data/player/Player.h"
#include "shared/masters/StockMaster.h"

COMPONENT(Zav::RaidSpecialGauge)

namespace Zav {

void RaidSpecialGauge::Initialize(int num, int maxNum) {
    _fillGaugeImage->SetFillAmount(maxNum > 0 ? float(num) / float(maxNum) : 0);
}

void RaidSpecialGauge::Initialize(const EventMaster& master) {
    const auto stock = StockMaster::Get(master.StockId);
    const int held = stock->GetStockNumOnConsume(Player::Data()->Inventory);
    if (!master.IsUnlimitedStock())
        return Initialize(held, stock->MaxAmount);
    const int price = master.StockAmountPerUse;
    Initialize(price > 0 ? held % price : held, price);
}

} // namespace Zav
