/*
 * Ties the shared 16-card deck to a raid boss: the deck is loaded and stored through the raid
 * service under the event's id, and the boss itself gives the bonus for certain cards.
 */
#include "client/data/live/LiveStartRaidAllStarInfo.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/options/AssistOption.h"
#include "shared/services/IEventRaidService.h"

namespace Zav {

// The bonus is looked up by the current time and not by the boss's event, so a later calculation
// can find another one.
RowOf<Shared::EventSpecificBonusMaster> LiveStartRaidAllStarInfo::EventSpecificBonusMaster() const {
    return Shared::EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
}

RaidAllStarSoloLiveStartRequest LiveStartRaidAllStarInfo::ToRequest(int chartId) const {
    return {Master->Id, chartId, GetCardIds(), AssistOption::Current().StatusCode()};
}

Task<std::vector<int>> LiveStartRaidAllStarInfo::RequestGetDeckContentAsync() const {
    return ApiClient::Create<IEventRaidService>().GetRaidAllStarDeckContentAsync(DeckId());
}

Task<> LiveStartRaidAllStarInfo::RequestModifyDeckContentAsync(std::vector<int> cardIds) const {
    return ApiClient::Create<IEventRaidService>().ModifyRaidAllStarDeckContentAsync(DeckId(), std::move(cardIds));
}

} // namespace Zav
