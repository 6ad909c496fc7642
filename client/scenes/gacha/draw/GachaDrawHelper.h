#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/masters/GachaDrawMaster.h"

#include <functional>

namespace Zav {

/// From a tap on a draw button to the performance, and what decides a result that is not final at once. Each asks the
/// player first, applies the server's answer to `Player`, and leads to the next screen. Start them without waiting;
/// while one runs, others end at once.
struct GachaDrawHelper {
    enum class DrawType { Normal, DecideResult, Reroll };

    /// `fesRouletteTrigger` is what the draw would set off, or null.
    static Task<> ConfirmAndExecuteAsync(GachaDrawMaster::Row drawMaster, std::vector<int> rouletteIds,
                                         FesGachaBuffTriggerMaster::Row fesRouletteTrigger, bool isReroll);
    /// Accepts one of an audition's results, counted from 0. `onExecuted` runs when the server has agreed.
    static Task<> ConfirmSelectAuditionAndExecuteAsync(GachaDrawMaster::Row drawMaster, int sequence,
                                                       std::function<void()> onExecuted = nullptr);
    /// Accepts the result of a rerollable gacha.
    static Task<> ConfirmDecideRerollableGachaAndExecuteAsync(GachaDrawMaster::Row drawMaster,
                                                              std::function<void()> onExecuted = nullptr);
    /// Drops an audition's results for a price.
    static Task<> ConfirmAuditionResetAndExecuteAsync(GachaDrawMaster::Row drawMaster);

    /// Whether the player agreed to pay, and to how much of the stock.
    static Task<std::pair<bool, int>> ConfirmAsync(GachaDrawMaster::Row drawMaster, DrawType drawType,
                                                   FesGachaBuffTriggerMaster::Row fesRouletteTrigger);

    /// What a draw costs. A gacha that is decided later is free until then.
    static std::pair<StockMaster::Row, int> GetStockConsumeData(const GachaDrawMaster& drawMaster, bool doDecideResult);
};

} // namespace Zav
