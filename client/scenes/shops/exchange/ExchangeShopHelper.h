#pragma once
#include "client/Namespace.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/player/Inventory.h"

namespace Zav {

class ExchangeItemModel;

/// An exchange, from the chosen offer to its result. Each popup's decision starts the next step, so the tasks of the
/// `Show` functions end when their popup is open. Cancelling any popup ends the exchange with nothing spent.
class ExchangeShopHelper {
  public:
    /// The id of an offer and how often it was taken, after each exchange.
    static const Stream<std::pair<int, int>>& OnExchange();

    /// Names the card that the player must own first, and offers to tell where to get it.
    static Task<> ShowConditionPopupAsync(RowOf<CardMaster> card);
    /// Asks for the count, or for the comment on a flower stand.
    static Task<> ShowExchangeCountSelectPopupAsync(std::shared_ptr<ExchangeItemModel> model);
    static Task<> ShowExchangeCountConfirmPopupAsync(ExchangeItemMaster::Row master, int exchangeCount);
    static Task<> ShowExchangeWithCommentPopupAsync(ExchangeItemMaster::Row master, std::string comment);

    static Task<> ExchangeAsync(ExchangeItemMaster::Row master, int exchangeCount);
    static Task<> ExchangeBirthdayFlowerAsync(ExchangeItemMaster::Row master, std::string comment);

    /// What a random box has turned into: the changes of the player's holdings, without what was spent on the box.
    static std::vector<Reward> GetBoxContents(const ExchangeItemMaster& master, int exchangeCount,
                                              const Inventory& changes, const Inventory& before);

  private:
    static Task<> DoCommonAfterExchangeAsync(ExchangeItemMaster::Row master, Inventory changes, Inventory before,
                                             int exchangeCount, bool hasDelivery);
};

} // namespace Zav
