/*
 * Asks the player to agree to spending a stock, at a fixed price or at a multiple chosen with a
 * spinner, and reports a shortage. `ConfirmAsync` checks the held amount first and then opens
 * either the shortage popup or the confirmation. `_amount` is the link between the spinner and the
 * result: `ShowAsync` sets it, the spinner's handler changes it, and it is returned once the
 * player has answered.
 */
#include "client/ui/stocks/ConsumeStockPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ColorPreset.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::ConsumeStockPopup)

namespace Zav {

Task<bool> ConsumeStockPopup::ConfirmAsync(ConsumeStockPopupModel model, int held) {
    // Holding exactly the price is enough: with a price of 5, holding 5 goes on and holding 4
    // shows the shortage.
    if (held < model.ConsumeNum) {
        co_await ShortageStockPopup::ShowAsync(model.StockMaster, model.ConsumeNum);
        co_return false;
    }
    co_return (co_await ShowPopupAsync<ConsumeStockPopup>(std::move(model))).first;
}

Task<std::pair<bool, int>> ConsumeStockPopup::ShowAsync(ConsumeStockPopupModel model, GameText cancelButtonText,
                                                        GameText okButtonText) {
    // Taken before the first `co_await`, so that the whole time the popup is open counts in the
    // comparison below.
    const DateTime day = GameDayOf(DateTimeHelper::Now());
    SetTitle(model.Title);
    _textDescription->Render(model.Text, model.AttentionText);
    _amount = model.ConsumeNum;
    _consumeStockElement->Render(*model.StockMaster, _amount);
    _spinner->gameObject().SetActive(model.MaxConsumeNum > 0);
    if (model.MaxConsumeNum > 0)
        OfferMultiples(model);
    co_await AddCloseButtonAsync(cancelButtonText);
    auto ok = co_await AddCloseButtonAsync(okButtonText, true);
    bool isConfirmed = (co_await AskAsync({ok->Button()})).has_value();
    // Only an agreement is checked against the day. A player who cancels after the change of day
    // gets no further popup.
    if (isConfirmed && GameDayOf(DateTimeHelper::Now()) != day) { // the price may be another one today
        isConfirmed = false;
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ProcessInterruptedDueToDateChanged);
    }
    // The amount is also filled in after a refusal, so callers must look at the bool first.
    co_return std::pair(isConfirmed, _amount);
}

void ConsumeStockPopup::OfferMultiples(const ConsumeStockPopupModel& model) {
    const int step = model.ConsumeNum, held = model.StockMaster->GetStockNumOnConsume(Player::Data()->Inventory);
    _spinner->SetSteps({float(step)});
    // Rounds the held amount down to whole steps: with a step of 30 and 100 held, 100 / 30 * 30
    // gives 90, which `MaxConsumeNum` may lower further. The test of `step` prevents a division by
    // zero.
    _spinner->SetMax(float(std::min(model.MaxConsumeNum, step > 0 ? held / step * step : 0)));
    // Keeps the minimum from exceeding the maximum: with a step of 30 and 20 held, both are 0.
    _spinner->SetMin(std::min(float(step), _spinner->Max()));
    _spinner->SetValue(_spinner->Min());
    // The handler holds its own copy of the stock row, because `model` is only a reference here.
    // It redraws the price with each new value.
    AddSE(_spinner->OnValueChanged(), OutgameSE::Select, 1)
        .Subscribe([this, stock = model.StockMaster] {
            _amount = _spinner->IntValue();
            _consumeStockElement->Render(*stock, _amount);
        })
        .AddTo(*this);
}

Task<> ShortageStockPopup::ShowAsync(StockMaster::Row stockMaster, int requiredNum) {
    using enum DefinedGameTextType;
    auto popup = co_await PopupCreator::CreateAsync<Zav::SimplePopup>();
    popup->SetTitle(Format(NotEnoughItems, stockMaster->Name));
    co_await popup->AddTextAsync(Format(NotEnoughItemsMessage, stockMaster->Name, ""));
    // Holds the two rows in order, first the required amount and then the owned one in the
    // shortage colour.
    const Ptr<Transform> amounts((co_await popup->AddComponentAsync<Zarodor::Popup::VerticalLayout>())->transform());
    (co_await popup->CreateComponentAsync<StockNumElement>(amounts))
        ->Render(*stockMaster, ToText(Required), requiredNum);
    (co_await popup->CreateComponentAsync<StockNumElement>(amounts))
        ->Render(*stockMaster, ToText(Owned), stockMaster->GetStockNumOnConsume(Player::Data()->Inventory))
        .SetNumTextColor(ColorPreset::Shortage);
    co_await popup->AddCloseButtonAsync(Close);
    // No answer buttons are passed and the result is ignored; the wait only serves to finish when
    // the popup does.
    co_await popup->AskAsync({});
}

} // namespace Zav
