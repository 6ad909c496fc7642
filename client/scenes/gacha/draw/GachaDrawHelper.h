#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/masters/GachaDrawMaster.h"

#include <functional>

namespace Zav {

/// The flow from a tap on a draw button to the draw animation, and the flows that decide a preliminary result. Each
/// asks for confirmation, applies the server's response to `Player`, and opens the next screen. Do not await them.
/// While one is running, others return at once.
struct GachaDrawHelper {
    enum class DrawType { Normal, DecideResult, Reroll };

    /// Call when the offered draws have been loaded. On another day of the game nothing is paid for them.
    static void MarkOffersAsCurrent();

    /// `fesRouletteTrigger` is the roulette that the draw would start, or null.
    static Task<> ConfirmAndExecuteAsync(GachaDrawMaster::Row drawMaster, std::vector<int> rouletteIds,
                                         FesGachaBuffTriggerMaster::Row fesRouletteTrigger, bool isReroll);
    /// Accepts one of an audition's results; `sequence` starts at 0. `onExecuted` runs after the server has confirmed.
    static Task<> ConfirmSelectAuditionAndExecuteAsync(GachaDrawMaster::Row drawMaster, int sequence,
                                                       std::function<void()> onExecuted = nullptr);
    /// Accepts the result of a rerollable gacha.
    static Task<> ConfirmDecideRerollableGachaAndExecuteAsync(GachaDrawMaster::Row drawMaster,
                                                              std::function<void()> onExecuted = nullptr);
    /// Discards the results of an audition, at a price.
    static Task<> ConfirmAuditionResetAndExecuteAsync(GachaDrawMaster::Row drawMaster,
                                                      std::function<void()> onExecuted = nullptr);

    /// Returns whether the player agreed to pay, and the amount.
    static Task<std::pair<bool, int>> ConfirmAsync(GachaDrawMaster::Row drawMaster, DrawType drawType,
                                                   FesGachaBuffTriggerMaster::Row fesRouletteTrigger);

    /// Returns the price of a draw. A draw with a preliminary result is free until the result is accepted.
    static std::pair<StockMaster::Row, int> GetStockConsumeData(const GachaDrawMaster& drawMaster, bool doDecideResult);
};

} // namespace Zav
