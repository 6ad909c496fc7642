#pragma once
#include "client/Namespace.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// One draw: the server's answer, and how far the player has looked at it. The performance and the result screen share
/// it, also when the player comes back to the result, so hold it by `std::shared_ptr`.
struct GachaDrawData {
    GachaDrawData(GachaResponse res, GachaDrawMaster::Row gachaDraw, bool isHitPickupMember, int drawCount,
                  std::vector<int> rouletteIds = {});

    GachaResponse Response;
    GachaDrawMaster::Row Master;
    DateTime DrawDate; ///< of the server's clock
    bool IsHitPickupMember;
    std::vector<int> RouletteIds; ///< the step roulette's effects that applied to this draw
    bool IsFirstView = true;
    int ResultIndex = 0; ///< the result that was looked at last
    bool CanCashBack;    ///< sharing the result still gives something back
    int DrawCount;       ///< as it was sent

    void UpdateFirstViewFlag() { IsFirstView = false; }
    void UpdateResultIndex(int index) { ResultIndex = index; }
    void UpdateCashBackFlag(bool canCashBack) { CanCashBack = canCashBack; }
};

} // namespace Zav
