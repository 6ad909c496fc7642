/*
 * Builds the row by cloning a template icon for each pair, in the given order. The loads are all
 * started before the wait, and the template is destroyed once the clones exist.
 */
#include "client/ui/stocks/StockListElement.h"

#include "client/app/extensions/ComponentExtensions.h"

COMPONENT(Zav::StockListElement)

namespace Zav {

Task<> StockListElement::SetStocks(std::vector<std::pair<int, int>> stocks) {
    std::vector<Task<>> pictures;
    for (auto [id, amount] : stocks) {
        StockIcon& icon = Clone(*_stockIconBase);
        icon.gameObject().SetActive(true);
        icon.SetNumText(amount);
        pictures.push_back(icon.SetIconAsync(id));
    }
    _stockIconBase->gameObject().Destroy();
    co_await WhenAll(std::move(pictures));
}

} // namespace Zav
