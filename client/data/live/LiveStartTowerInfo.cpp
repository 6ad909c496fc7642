/*
 * Ties the shared deck to a floor of a tower: the deck is stored under the tower's id, while the
 * start request also names the order of the floor.
 */
#include "client/data/live/LiveStartTowerInfo.h"

#include "client/api/ApiClient.h"
#include "client/data/options/AssistOption.h"
#include "shared/services/ITowerService.h"

namespace Zav {

// The recommendation draws from this list too, so it never picks a card that the tower does not
// admit.
ModeDeck::Cards LiveStartTowerInfo::GetUsableCards() const {
    Cards cards = LiveStartAllStarDeckInfoBase::GetUsableCards();
    std::erase_if(cards, [tower = Master->Tower()](const auto& card) { return !tower->IsAvailable(*card->Master()); });
    return cards;
}

TowerStartRequest LiveStartTowerInfo::ToRequest(int chartId) const {
    return {Master->TowerId, Master->Order, chartId, GetCardIds(), AssistOption::Current().StatusCode()};
}

Task<std::vector<int>> LiveStartTowerInfo::RequestGetDeckContentAsync() const {
    return ApiClient::Create<ITowerService>().GetDeckContentAsync(DeckId());
}

Task<> LiveStartTowerInfo::RequestModifyDeckContentAsync(std::vector<int> cardIds) const {
    return ApiClient::Create<ITowerService>().ModifyDeckContentAsync(DeckId(), std::move(cardIds));
}

} // namespace Zav
