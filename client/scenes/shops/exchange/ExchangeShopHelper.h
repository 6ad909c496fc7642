#pragma once
#include "client/Namespace.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/player/Inventory.h"

namespace Zav {

class ExchangeItemModel;

/// The flow of an exchange, from the selected offer to its result. Each popup's decision starts the next step, so the
/// tasks of the `Show` functions complete when their popup is open. Cancelling any popup ends the exchange without
/// spending anything.
class ExchangeShopHelper {
  public:
    /// Publishes the id of an offer and its number of exchanges, after each exchange.
    static const Stream<std::pair<int, int>>& OnExchange();

    /// Shows which card the player must own first, and offers to show how to get it.
    static Task<> ShowConditionPopupAsync(RowOf<CardMaster> card);
    /// Asks for the count, or for the comment on a flower stand.
    static Task<> ShowExchangeCountSelectPopupAsync(std::shared_ptr<ExchangeItemModel> model);
    static Task<> ShowExchangeCountConfirmPopupAsync(ExchangeItemMaster::Row master, int exchangeCount);
    static Task<> ShowExchangeWithCommentPopupAsync(ExchangeItemMaster::Row master, std::string comment);

    static Task<> ExchangeAsync(ExchangeItemMaster::Row master, int exchangeCount);
    static Task<> ExchangeBirthdayFlowerAsync(ExchangeItemMaster::Row master, std::string comment);

    /// Whether it is a random box, which the player never holds.
    static bool IsOpenedAtOnce(const ExchangeItemMaster& offer);
    /// Returns the contents of a random box: the changes of the player's inventory, without the price of the box.
    static std::vector<Reward> GetBoxContents(const ExchangeItemMaster& master, int exchangeCount,
                                              const Inventory& changes, const Inventory& before);

  private:
    static Task<> DoCommonAfterExchangeAsync(ExchangeItemMaster::Row master, Inventory changes, Inventory before,
                                             int exchangeCount, bool hasDelivery);
};

} // namespace Zav
