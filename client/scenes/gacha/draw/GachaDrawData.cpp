#include "client/scenes/gacha/draw/GachaDrawData.h"

#include "client/api/DateTimeHelper.h"

namespace Zav {

GachaDrawData::GachaDrawData(GachaResponse res, GachaDrawMaster::Row gachaDraw, bool isHitPickupMember, int drawCount,
                             std::vector<int> rouletteIds)
    : Response(std::move(res)), Master(std::move(gachaDraw)), DrawDate(DateTimeHelper::Now()),
      IsHitPickupMember(isHitPickupMember), RouletteIds(std::move(rouletteIds)),
      CanCashBack(Master->ShareCashBackStockId >= 1 && Master->ShareCashBackPerStockCount > 0), DrawCount(drawCount) {}

} // namespace Zav
