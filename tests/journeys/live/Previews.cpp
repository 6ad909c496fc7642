#include "client/live/prelive/eventstock/EventStockSelectPopup.h"
#include "client/live/results/LiveAutoLoopIntervalPresenter.h"
#include "client/live/results/LiveResultData.h"
#include "client/ui/decks/bonus/SpecificBonusCardPopup.h"
#include "shared/masters/TowerMaster.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(LiveAutoLoopInterval) {
    return LiveResultPresenterBase::LoadAsync<LiveAutoLoopIntervalPresenter>(LiveResultData::CreateMock());
}

PREVIEW(EventStockSelectPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<EventStockSelectPopup>();
    co_await popup->ShowAsync(StockMaster::Get(101), 5);
}

PREVIEW(SpecificBonusCardPopup) {
    auto bonus = std::make_shared<TowerMaster>();
    for (const auto& card : CardMaster::GetList())
        if (bonus->BonusCardIds.size() < 3) {
            bonus->BonusCardIds.push_back(card->Id);
            bonus->SpecificBonusCharacterIds = {card->CharacterId};
        }
    bonus->CharacterMatchParameterBonusId = 1;
    bonus->CardMatchParameterBonusIds = {2};
    const auto popup = co_await PopupCreator::CreateAsync<SpecificBonusCardPopup>();
    popup->SetTitle("Fog on the line"); // as a medley's set list is named
    co_await popup->ShowAsync(bonus);
}

} // namespace Zav
