/*
 * Draws the currencies of a price, one view for each, and reports taps on them. `Render` stores
 * the stock and amount that later clicks report.
 */
#include "client/ui/stocks/ExchangeItemRequiredView.h"

#include "client/app/ColorPreset.h"
#include "client/data/player/Player.h"
#include "client/ui/stocks/StockIcon.h"

COMPONENT(Zav::ExchangeItemRequiredView)

namespace Zav {

void ExchangeItemRequiredView::Render(std::pair<int, int> required) {
    std::tie(_stockId, _requireAmount) = required;
    const auto stock = StockMaster::Get(_stockId);
    BindFramelessIconAsync(*stock, *_stockIcon).Forget();
    if (_objPaid)
        _objPaid->SetActive(_stockId == StockMaster::PaidDiamondIds.front());
    _text->SetText(std::to_string(_requireAmount));
    // Holding exactly the required amount keeps the text white.
    _text->SetColor(stock->GetStockNumOnConsume(Player::Data()->Inventory) < _requireAmount ? ColorPreset::Shortage
                                                                                            : Color::White);
    gameObject().SetActive(true);
}

Stream<ExchangeItemRequiredView::Click> ExchangeItemRequiredView::OnClickCell() const {
    // Templates without a button get an empty stream, so callers can subscribe in either case.
    if (!_button)
        return {};
    // The values are read at the time of the tap, so a subscription made before another `Render`
    // reports the new currency.
    return _button->OnClick().Select([this](Unit) { return Click(transform(), _stockId, _requireAmount); });
}

void ShowPrice(const std::vector<Ptr<ExchangeItemRequiredView>>& views, const std::vector<std::pair<int, int>>& price) {
    for (size_t i = 0; i < views.size(); ++i)
        if (i < price.size())
            views[i]->Render(price[i]);
        else
            views[i]->gameObject().SetActive(false);
}

} // namespace Zav
