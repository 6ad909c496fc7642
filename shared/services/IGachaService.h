#pragma once
#include "shared/outgame/Gacha.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IGachaService : Interface {
    static constexpr std::string_view Name = "IGachaService";

    METHOD(GetStatusAsync, GachaStatus())
    METHOD(DetailRateAsync, GachaRateDetailResponse(int gachaId, bool applyRoulette))
    /// One list for each pass.
    METHOD(GetAuditionCardsAsync, std::vector<std::vector<GachaCard>>(int gachaDrawId))

    COMMAND(DrawGachaAsync, GachaResponse(int gachaDrawId, int drawCount))
    COMMAND(SelectAuditionAsync, GachaResponse(int gachaDrawId, int sequence))
    COMMAND(ResetAuditionAsync, Inventory(int gachaDrawId))
    COMMAND(DecideRerollableGachaAsync, GachaResponse(int gachaDrawId))
    /// Either a card or a reward.
    COMMAND(SelectBonusAsync, GachaSelectBonusResponse(int gachaId, std::optional<int> selectedCardId,
                                                       std::optional<int> selectedRewardId))
    COMMAND(CashBackAndResultAsync, CashBackResponse(int64_t gachaLogId))
    /// Sets the whole selection, so repeating the call is harmless.
    METHOD(UpdateRemasterGachaPickedCardsAsync, void(int gachaId, std::vector<int> cardIds))
};

} // namespace Shared
