#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditHelper.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "shared/services/IEventGrowthService.h"

namespace Zav {

Task<>
EventGrowthActionCardDeckEditHelper::RequestSaveDeckAsync(std::shared_ptr<EventGrowthDeckEditSceneContext> context,
                                                          Slots targets) {
    std::vector<int> cardIds;
    for (const GrowthActionCard& card : context->DeckModel.ActionCards())
        cardIds.push_back(card.CardId);
    for (const auto& [index, card] : targets)
        cardIds.at(size_t(index)) = card.CardId;
    co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().ModifyActionCardDeckAsync(
        context->EventMaster->Id, std::move(cardIds)));
    for (const auto& [index, card] : targets)
        context->DeckModel.SetActionCard(index, card);
}

} // namespace Zav
