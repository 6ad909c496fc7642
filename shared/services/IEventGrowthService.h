/*
 * Runs a growth event: its map, its member and action card decks, and the parameters it gives to
 * cards. Every call takes the event id first. A move names an action card by id, whereas a
 * treasure is picked by index. OverwriteCardParameterAsync returns the card, and
 * UpdateCardOverwriteParameterAsync then settles through isNewOne which set of parameters stays.
 */
#pragma once
#include "shared/events/EventGrowth.h"
#include "shared/events/GrowthMap.h"
#include "shared/player/Card.h"
#include "shared/player/CardOverwriteParameter.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventGrowthService : Interface {
    static constexpr std::string_view Name = "IEventGrowthService";

    METHOD(GetMapStatusAsync, GrowthMapStatus(int eventId))
    COMMAND(StartAsync, GrowthStartInfo(int eventId))
    COMMAND(ResetGameStateAsync, void(int eventId))
    COMMAND(MoveToAsync, GrowthMoveResult(int eventId, int actionCardId))
    COMMAND(ResetActionCardsAsync, GrowthResetActionCardResult(int eventId))
    COMMAND(SelectTreasure, TreasureSelectResult(int eventId, int index))

    COMMAND(UnlockMemberAsync, Inventory(int eventId, int cardId))
    COMMAND(ModifyMemberDeckAsync, void(int eventId, std::vector<int> cardIds))
    COMMAND(ModifyActionCardDeckAsync, void(int eventId, std::vector<int> actionCardIds))

    METHOD(GetCardOverwriteParametersAsync, OrderedMap<int, CardOverwriteParameter>(int eventId))
    COMMAND(OverwriteCardParameterAsync, std::shared_ptr<Card>(int eventId, int cardId))
    /// Keeps the parameters that were won last, or those before.
    COMMAND(UpdateCardOverwriteParameterAsync, void(int eventId, int cardId, bool isNewOne))
};

} // namespace Shared
