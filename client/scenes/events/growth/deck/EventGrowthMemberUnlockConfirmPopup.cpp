#include "client/scenes/events/growth/deck/EventGrowthMemberUnlockConfirmPopup.h"

#include "client/ui/cards/CardIcon.h"
#include "client/ui/stocks/StockElements.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::EventGrowthMemberUnlockConfirmPopup)

namespace Zav {

Task<bool> EventGrowthMemberUnlockConfirmPopup::ShowAsync(std::shared_ptr<Card> card, StockMaster::Row stockMaster,
                                                          int consumeNum) {
    SetTitle(DefinedGameTextType::Confirm);
    auto settings = CardIcon::Settings::NoDetail;
    settings.ShowParameter = false;
    _icon->SetDataAsync(card, settings).Forget();
    _name->SetText(card->Master()->GetCardAndCharacterName());
    _consumeStockElement->Render(*stockMaster, consumeNum);
    co_await AddCancelButtonAsync();
    const auto unlock = co_await AddCloseButtonAsync(DefinedGameTextType::Unlock, true);
    MarkAsCommitting(*unlock);
    co_return (co_await AskAsync({unlock->Button()})).has_value();
}

} // namespace Zav
