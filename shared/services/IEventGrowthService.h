#pragma once
#include "shared/player/Card.h"
#include "shared/player/CardOverwriteParameter.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventGrowthService : Interface {
    static constexpr std::string_view Name = "IEventGrowthService";

    COMMAND(ResetGameStateAsync, void(int eventId))

    COMMAND(UnlockMemberAsync, Inventory(int eventId, int cardId))
    COMMAND(ModifyMemberDeckAsync, void(int eventId, std::vector<int> cardIds))
    COMMAND(ModifyActionCardDeckAsync, void(int eventId, std::vector<int> actionCardIds))

    METHOD(GetCardOverwriteParametersAsync, OrderedMap<int, CardOverwriteParameter>(int eventId))
    COMMAND(OverwriteCardParameterAsync, std::shared_ptr<Card>(int eventId, int cardId))
    /// Keeps the parameters that were won last, or those before.
    COMMAND(UpdateCardOverwriteParameterAsync, void(int eventId, int cardId, bool isNewOne))
};

} // namespace Shared
