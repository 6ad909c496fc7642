/*
 * Turns the saved multiple of a live's price into an amount the player can pay and shows it on a
 * button. The popup behind the button saves a new multiple, and when it hides, the view loads the
 * record again. The held count is read once, at initialization, and serves each later update.
 */
#include "client/live/prelive/eventstock/EventStockSelectButton.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/live/prelive/eventstock/EventStockSelectPopup.h"
#include "client/ui/stocks/StockIcon.h"

COMPONENT(Zav::EventStockSelectButton)

namespace Zav {

void EventStockSelectButton::Initialize(LiveStartStockInfo stockInfo) {
    _stockInfo = std::move(stockInfo);
    _held = Player::GetStockNum(_stockInfo.StockMaster->Id, true);
    gameObject().SetActive(_stockInfo.CanUseBoost);
    BindFramelessIconAsync(*_stockInfo.StockMaster, *_image).Forget();
    SetShowPopup<EventStockSelectPopup>(AddSE(_button->OnClick()), [self = Ptr(*this)](EventStockSelectPopup& popup) {
        // The popup may hide after the button is gone, hence the check of the pointer.
        popup.OnHide = [self] {
            if (self)
                self->UpdateView();
        };
        return popup.ShowAsync(self->_stockInfo.StockMaster, self->_stockInfo.UseAmount);
    });
    UpdateView();
}

void EventStockSelectButton::UpdateView() {
    int multiplier = EventStockSelectSaveData::Load().Multiplier;
    // With a price of 10, 35 items and a multiplier of 8, the costs 80 and 40 are too high, so 2
    // remains and 20 is spent. If even the single price is too high, integer division ends the
    // loop at 0.
    while (multiplier > 0 && _held < _stockInfo.UseAmount * multiplier)
        multiplier /= 2;
    _useAmount = _stockInfo.UseAmount * (_stockInfo.CanUseBoost ? multiplier : 1);
    SetInt(*_countText, _useAmount);
    _balloonText->SetText(multiplier > 1 ? Format(DefinedGameTextType::RewardsMultiplied, multiplier)
                                         : ToText(DefinedGameTextType::SetConsumingCountToUpRewards));
}

} // namespace Zav
