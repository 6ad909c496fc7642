/*
 * Asks the player to confirm a run and shows how it would be paid. A ticket is preferred; voltage
 * is looked at only without one. The popup itself takes no payment: it returns the answer, and the
 * caller goes on from there.
 */
#include "client/scenes/events/growth/deck/EventGrowthMapStartConfirmPopup.h"

#include "client/data/player/PlayerStamina.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCard.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/stocks/StockElements.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::EventGrowthMapStartConfirmPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<bool> EventGrowthMapStartConfirmPopup::ShowAsync(EventMaster::Row master, std::vector<GrowthMember> members,
                                                      std::vector<GrowthActionCard> actionCards) {
    SetTitle(Text::EventGrowthStartConfirmTitle);
    ShowDecks(members, actionCards);
    const bool hasTicket = ShowTicket(*master);
    // ShowVoltage runs only without a ticket, so its texts are filled just when their panel is
    // shown.
    const bool canPay = hasTicket || ShowVoltage();
    _useStockPanel->SetActive(hasTicket);
    _useVoltagePanel->SetActive(!hasTicket);

    co_await AddCancelButtonAsync();
    // When the player can't pay, the same button leads to the voltage recovery instead.
    const auto ok = co_await AddCloseButtonAsync(canPay ? Text::Decide : Text::FoldVoltageRecoveryButton, true);
    MarkAsCommitting(*ok);
    const bool isAgreed = (co_await AskAsync({ok->Button()})).has_value();
    if (isAgreed && !canPay)
        co_await StatusHeaderModule::ShowVoltageRecoveryPopupAsync();
    // Recovery doesn't count as consent: after it the result is still false, and the player has to
    // ask for the start again.
    co_return isAgreed&& canPay;
}

void EventGrowthMapStartConfirmPopup::ShowDecks(const std::vector<GrowthMember>& members,
                                                const std::vector<GrowthActionCard>& actionCards) {
    auto settings = CardIcon::Settings::NoDetail;
    settings.ShowParameter = false;
    // The smaller size limits the loop, so a deck and a row of icons of different lengths can't
    // lead past the end of either.
    for (size_t i = 0; i < std::min(members.size(), _memberIcons.size()); ++i)
        _memberIcons[i]->SetDataAsync(members[i].ToCard(), settings).Forget();
    for (size_t i = 0; i < std::min(actionCards.size(), _actionCards.size()); ++i)
        _actionCards[i]->SetDataAsync(actionCards[i]).Forget();
}

bool EventGrowthMapStartConfirmPopup::ShowTicket(const EventMaster& event) {
    const auto ticket = StockMaster::GetOrDefault(event.StockId);
    // An event without a ticket row falls back to voltage. Exactly the needed amount is enough: at
    // 3 per use, a stock of 3 passes and 2 doesn't.
    if (!ticket || ticket->GetStockNumOnConsume(Player::Data()->Inventory) < event.StockAmountPerUse)
        return false;
    _useStockDescription->SetText(Format(Text::EventGrowthStartConfirmStock, ticket->Name, event.StockAmountPerUse,
                                         GetValue(CommonValueType::EventGrowthConsumeVoltageForPlayStart)));
    _userStockElement->Render(*ticket, event.StockAmountPerUse);
    return true;
}

bool EventGrowthMapStartConfirmPopup::ShowVoltage() {
    // Voltage is read once, so both texts agree. With 20 left and a price of 30, left is -10: the
    // texts show 20 and -10, the warning appears in the lack colour, and the result is false. With
    // 30, left is 0 and the player can pay.
    const int price = GetValue(CommonValueType::EventGrowthConsumeVoltageForPlayStart), left = GetVoltage() - price;
    _currentVoltageText->SetText(std::to_string(left + price));
    _afterVoltageText->SetText(std::to_string(left));
    _useVoltageDescription->SetText(left < 0 ? ToText(Text::PokerFoldVoltageNotEnoughConfirm)
                                             : Format(Text::EventGrowthStartConfirmVoltage, price));
    if (left < 0)
        for (const auto& text : {_afterVoltageText, _useVoltageDescription})
            text->SetColor(_voltageValueLackColor);
    return left >= 0;
}

} // namespace Zav
