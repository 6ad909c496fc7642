/*
 * Fills the result popup with the reward of a finished exchange, adds its OK button and opens it,
 * without waiting for it to close.
 */
#include "client/scenes/shops/exchange/ExchangeResultPopup.h"

COMPONENT(Zav::ExchangeResultPopup)

namespace Zav {

Task<> ExchangeResultPopup::ShowAsync(std::string title, std::string message, ExchangeItemMaster::Row master,
                                      Reward reward, std::optional<int> heldBefore) {
    SetTitle(std::move(title));
    // The reward is passed separately because it can differ from the offer's own, as with the
    // contents of a random box.
    _subView->UpdateData(master, reward);
    _message->SetText(std::move(message));
    _itemNameAndNum->SetText(reward.NameAndNum());
    if (master->Exchange()->DeliveryEffectId > 0)
        _stockCount->SetActive(false); // the reward has not arrived yet
    else
        ShowStockCount(*_stockCount, *_beforeStockCount, *_afterStockCount, reward, heldBefore);
    const auto close = co_await AddBottomButtonAsync();
    MakeCloseButton(*close, "OK", true);
    co_await ShowAsync();
}

} // namespace Zav
