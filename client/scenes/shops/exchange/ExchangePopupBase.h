#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/ExchangeItemSubView.h"
#include "client/ui/stocks/StockElements.h"

namespace Zav {

/// Base of the popups before an exchange: what the player gets, and what it takes.
class ExchangePopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _subView, _message, many(1, _requiredStocks))

  protected:
    using Offer = ExchangeItemMaster::Row;

    /// Shows the price of that many exchanges.
    void ShowPrice(const ExchangeItemMaster& offer, int exchangeCount);
    /// Adds the button that decides. It asks again before diamonds are spent, and closes the popup.
    Task<> AddPayButtonAsync(GameText text, Offer offer, int exchangeCount, std::function<void()> decide);

    Ptr<ExchangeItemSubView> _subView;
    Ptr<Label> _message;

  private:
    Task<> PayAsync(Offer offer, int exchangeCount, std::function<void()> decide);

    std::vector<Ptr<ConsumeStockElement>> _requiredStocks;
    bool _isPaying = false;
};

/// The line with the number of a stock that the player has and will have. It is hidden for any other reward.
void ShowStockCount(GameObject& line, Label& before, Label& after, const Reward& reward,
                    std::optional<int> heldBefore = {});

} // namespace Zav
