#include "client/ui/events/raid/RaidSpecialGauge.h"

#include "client/data/GameText.h"
#include "client/data/player/Player.h"
#include "shared/masters/StockMaster.h"

COMPONENT(Zav::RaidSpecialGauge)

namespace Zav {

void RaidSpecialGauge::Initialize(int num, int maxNum) {
    _fillGaugeImage->SetFillAmount(maxNum > 0 ? float(num) / float(maxNum) : 0);
}

void RaidSpecialGauge::Initialize(const EventMaster& master) {
    const int held = GetHeldPoints(master), price = master.StockAmountPerUse;
    if (master.IsUnlimitedStock())
        Initialize(price > 0 ? held % price : held, price);
    else
        Initialize(held, StockMaster::Get(master.StockId)->MaxAmount);
}

int RaidSpecialGauge::GetHeldPoints(const EventMaster& master) {
    return StockMaster::Get(master.StockId)->GetStockNumOnConsume(Player::Data()->Inventory);
}

std::string RaidSpecialGauge::FormatPoints(const EventMaster& master, int points) {
    return master.IsUnlimitedStock() ? Format(DefinedGameTextType::RaidSpecialCurrentPointWithoutDenominator, points)
                                     : Format(DefinedGameTextType::RaidSpecialCurrentPoint, points,
                                              StockMaster::Get(master.StockId)->MaxAmount);
}

} // namespace Zav
