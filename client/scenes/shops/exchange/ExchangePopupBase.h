#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/ExchangeItemSubView.h"
#include "client/ui/stocks/StockElements.h"

namespace Zav {

/// Base of the popups before an exchange, which show the reward and the price.
class ExchangePopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _subView, _message, many(1, _requiredStocks))

  protected:
    using Offer = ExchangeItemMaster::Row;

    /// Shows the price of that many exchanges.
    void ShowPrice(const ExchangeItemMaster& offer, int exchangeCount);
    /// Adds the confirm button, which closes the popup. If diamonds are spent, it asks again first.
    Task<> AddPayButtonAsync(GameText text, Offer offer, int exchangeCount, std::function<void()> decide);

    Ptr<ExchangeItemSubView> _subView;
    Ptr<Label> _message;

  private:
    Task<> PayAsync(Offer offer, int exchangeCount, std::function<void()> decide);

    std::vector<Ptr<ConsumeStockElement>> _requiredStocks;
    bool _isPaying = false;
};

/// Shows the player's number of a stock before and after the exchange. The line is hidden for other rewards.
void ShowStockCount(GameObject& line, Label& before, Label& after, const Reward& reward,
                    std::optional<int> heldBefore = {});
/// Previews that for so many exchanges of an offer. Hides the line if it would tell what a secret shop sells, and if
/// the player does not hold the reward afterwards, because it comes later or is opened at once.
void PreviewStockCount(GameObject& line, Label& before, Label& after, const ExchangeItemMaster& offer,
                       int exchangeCount);

} // namespace Zav
