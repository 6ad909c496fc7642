#pragma once
#include "client/Namespace.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// A draw: the server's response, and the player's progress in viewing it. The draw animation and the result screen
/// share it by `std::shared_ptr`, so that it is kept when the player returns to the result.
struct GachaDrawData {
    GachaDrawData(GachaResponse res, GachaDrawMaster::Row gachaDraw, bool isHitPickupMember, int drawCount,
                  std::vector<int> rouletteIds = {});

    GachaResponse Response;
    GachaDrawMaster::Row Master;
    DateTime DrawDate; ///< on the server's clock
    bool IsHitPickupMember;
    std::vector<int> RouletteIds; ///< the step roulette's effects that applied to this draw
    bool IsFirstView = true;
    int ResultIndex = 0;    ///< the result viewed last
    bool CanCashBack;       ///< whether sharing the result still earns a refund
    int DrawCount;          ///< as requested
    bool IsDecided = false; ///< whether a preliminary result was accepted or discarded

    void UpdateFirstViewFlag() { IsFirstView = false; }
    void UpdateResultIndex(int index) { ResultIndex = index; }
    void UpdateCashBackFlag(bool canCashBack) { CanCashBack = canCashBack; }
};

} // namespace Zav
