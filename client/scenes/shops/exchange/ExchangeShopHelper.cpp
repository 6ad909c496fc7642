/*
 * Leads the player from a chosen offer through the question and confirmation popups to the service
 * call and the result. Each popup's `OnDecide` starts the next step without awaiting it, so the
 * steps pass on the offer and the answer by value. Both service calls are preceded by a copy of
 * the inventory and end in `DoCommonAfterExchangeAsync`. There the rewards are worked out, the
 * changes are applied and the popups are shown, and at the end `exchanges` publishes the offer.
 */
#include "client/scenes/shops/exchange/ExchangeShopHelper.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/map/birthday/BirthdayHallHelper.h"
#include "client/scenes/shops/exchange/ExchangeCountConfirmPopup.h"
#include "client/scenes/shops/exchange/ExchangeCountSelectPopup.h"
#include "client/scenes/shops/exchange/ExchangeResultPopup.h"
#include "client/scenes/shops/exchange/ExchangeWithCommentPopup.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardAcquisitionPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/ExchangeItemModel.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/outgame/ExchangeRules.h"
#include "shared/services/IBirthdayService.h"
#include "shared/services/IExchangeService.h"

namespace Zav {
namespace {

using enum DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

// Used for the input limit, for the text that states it and for sending the comment, so that the
// three agree.
constexpr auto CommentLength = CommonValueType::BirthdayFlowerCommentMaxLength;

Subject<std::pair<int, int>> exchanges;

std::string GetResultMessage(const ExchangeItemMaster& offer, bool hasDelivery) {
    // The delivery date is read only for offers with a delivery; the others get the plain message.
    if (!hasDelivery)
        return ToText(Exchanged);
    return Format(offer.RewardCategory == RewardCategory::BirthdayFlower ? BirthdayFlowerDeliveryScheduleMessage
                                                                         : DeliveryScheduleMessage,
                  Format("{0:yyyy/MM/dd HH:mm}", offer.Exchange()->DeliveryDate));
}

/// Shows the rewards. Completes when the popup for one reward is open, or when the list of several is closed.
Task<> ShowResultAsync(ExchangeItemMaster::Row offer, std::string message, std::vector<Reward> rewards,
                       Inventory before) {
    // Several rewards, such as the contents of a box, need the list popup, which takes no previous
    // stock numbers.
    if (rewards.size() > 1)
        co_return co_await RewardListPopup::ShowAsync(ExchangeComplete, message, rewards);
    const Reward reward = rewards.at(0);
    // The previous number is looked up by id alone, whatever the category. For a reward that is
    // not a stock it has no effect, since `ShowStockCount` then hides the line and returns.
    co_await ShowPopupAsync<ExchangeResultPopup>(ToText(ExchangeComplete), message, offer, reward,
                                                 GetOrDefault(before.Stocks, reward.Id));
}

} // namespace

const Stream<std::pair<int, int>>& ExchangeShopHelper::OnExchange() { return exchanges; }

// ---- questions

Task<> ExchangeShopHelper::ShowConditionPopupAsync(CardMaster::Row card) {
    if (!co_await Popup(UnlockCondition)
             .ShowOkCancelPopupAsync(Format(ConditionCardGet, card->GetCardAndCharacterName()), Close, HowToGet))
        co_return;
    co_await ShowPopupAsync<RewardAcquisitionPopup>(Reward{RewardCategory::Card, card->Id, 1});
}

Task<> ExchangeShopHelper::ShowExchangeCountSelectPopupAsync(ExchangeItemPtr model) {
    const auto offer = model->Master;
    // Flower stands skip the count: they ask for a comment, and one is bought at a time.
    if (offer->RewardCategory == RewardCategory::BirthdayFlower) {
        const auto popup = co_await PopupCreator::CreateAsync<ExchangeWithCommentPopup>();
        // Subscribed before the popup is shown, so that no decision is missed. The offer is
        // captured by value, because this task ends while the popup is still open.
        popup->OnDecide().Subscribe(
            [offer](const std::string& comment) { ShowExchangeWithCommentPopupAsync(offer, comment).Forget(); });
        popup->SetTitle(BirthdayFlowerExchangeCommentSetting);
        co_return co_await popup->ShowAsync(offer, SetBirthdayComment, CommentLength,
                                            Format(BirthdayCommentLengthLimit, GetValue(CommentLength)),
                                            ToText(BirthdayFlowerDefaultComment));
    }
    const auto popup = co_await PopupCreator::CreateAsync<ExchangeCountSelectPopup>();
    // The chosen count is not spent yet; it goes to the confirm popup first.
    popup->OnDecide().Subscribe([offer](int count) { ShowExchangeCountConfirmPopupAsync(offer, count).Forget(); });
    co_await popup->ShowAsync(offer, model->GetMaxExchangeableCount());
}

Task<> ExchangeShopHelper::ShowExchangeCountConfirmPopupAsync(ExchangeItemMaster::Row master, int exchangeCount) {
    const auto popup = co_await PopupCreator::CreateAsync<ExchangeCountConfirmPopup>();
    popup->OnDecide().Subscribe([master, exchangeCount] { ExchangeAsync(master, exchangeCount).Forget(); });
    co_await popup->ShowAsync(master, exchangeCount);
}

Task<> ExchangeShopHelper::ShowExchangeWithCommentPopupAsync(ExchangeItemMaster::Row master, std::string comment) {
    const auto popup = co_await PopupCreator::CreateAsync<ExchangeWithCommentConfirmPopup>();
    popup->OnDecide().Subscribe([master, comment] { ExchangeBirthdayFlowerAsync(master, comment).Forget(); });
    co_await popup->ShowAsync(master, comment);
}

// ---- the exchange

Task<> ExchangeShopHelper::ExchangeAsync(ExchangeItemMaster::Row master, int exchangeCount) {
    const Inventory before = Player::Data()->Inventory; // the call updates the player's stocks itself
    const Inventory changes = co_await ApiClient::Create<IExchangeService>().ExchangeAsync(master->Id, exchangeCount);
    co_await DoCommonAfterExchangeAsync(master, changes, before, exchangeCount,
                                        master->Exchange()->DeliveryEffectId > 0);
}

Task<> ExchangeShopHelper::ExchangeBirthdayFlowerAsync(ExchangeItemMaster::Row master, std::string comment) {
    // Copied before the call, as in `ExchangeAsync`, so that the result can show the earlier
    // number.
    const Inventory before = Player::Data()->Inventory;
    Inventory changes;
    // The lambda writes to `changes` by reference. This is why the purchase is awaited below in
    // the same function, whose locals must outlive it.
    auto purchase = Hold([&](Held) -> Task<> {
        changes = co_await ApiClient::Create<IBirthdayService>().PurchaseBirthdayFlowerAsync(master->RewardId, comment);
    });
    // If this yields false, no changes are applied, no result is shown and nothing is published. A
    // flower stand counts as delivered later only if it also has a bonus reward; a delivery effect
    // alone is not enough.
    if (co_await BirthdayHallHelper::SendCommentAsync(std::move(purchase), GetValue(CommentLength)))
        co_await DoCommonAfterExchangeAsync(master, changes, before, 1,
                                            master->Exchange()->DeliveryEffectId > 0 &&
                                                MapBirthdayFlowerMaster::Get(master->RewardId)->BonusRewardId > 0);
}

// A random box with a delivery effect does not count: it arrives later, so the result shows the
// box itself instead of its contents.
bool ExchangeShopHelper::IsOpenedAtOnce(const ExchangeItemMaster& offer) {
    return offer.Exchange()->DeliveryEffectId == 0 && offer.RewardCategory == RewardCategory::Stock &&
           StockMaster::Get(offer.RewardId)->Category == StockCategory::Random;
}

std::vector<Reward> ExchangeShopHelper::GetBoxContents(const ExchangeItemMaster& master, int exchangeCount,
                                                       const Inventory& changes, const Inventory& before) {
    // The price has to be added back below, because a box may contain the same stock that pays for
    // it.
    const auto spent = GetSpentStocks(master.GetRequiredStocks(), exchangeCount, before);
    std::vector<Reward> contents;
    // `changes` holds new totals, not differences. With 10 held before, 3 spent and 9 now, 9 + 3 -
    // 10 = 2 were won. A stock that was only spent, say from 10 to 7, gives 0 and is left out.
    for (const auto& [id, amount] : changes.Stocks)
        if (const int won = amount + GetOrDefault(spent, id) - GetOrDefault(before.Stocks, id); won > 0)
            contents.push_back({RewardCategory::Stock, id, won});
    for (const auto& [id, card] : changes.Cards)
        contents.push_back({RewardCategory::Card, id});
    // These are totals too: 3 copies now and 1 before give a reward of 2.
    for (const auto& [id, copies] : changes.DuplicateCards)
        contents.push_back({RewardCategory::DuplicateCard, id, copies - GetOrDefault(before.DuplicateCards, id)});
    return contents;
}

Task<> ExchangeShopHelper::DoCommonAfterExchangeAsync(ExchangeItemMaster::Row master, Inventory changes,
                                                      Inventory before, int exchangeCount, bool hasDelivery) {
    Reward reward = master->ToReward(*Player::Data());
    // Scales the reward to the whole exchange: 10 pieces taken 5 times give 50. The product is
    // capped at `INT_MAX`.
    reward.Num = int(std::min<int64_t>(int64_t(reward.Num) * exchangeCount, INT_MAX));
    std::vector<Reward> rewards;
    if (IsOpenedAtOnce(*master))
        rewards = GetBoxContents(*master, exchangeCount, changes, before);
    // Covers offers that are not boxes, and boxes for which no gain was found. At least one reward
    // is thus left for `ShowResultAsync` and for `rewards[0]` below.
    if (rewards.empty())
        rewards.push_back(reward);
    Player::UpdateInventory(changes); // first, because the popups may fail or be closed by a link

    // Publishes when this function is left, thus after the popups, and also if one of them throws.
    // Listeners then find the inventory already updated.
    const Disposing announce = Disposable([=] { exchanges.Publish({master->Id, exchangeCount}); });
    co_await ShowResultAsync(master, GetResultMessage(*master, hasDelivery), rewards, before);
    // The flag is true when the first reward shown has another category than the offer, for
    // example a card from a box that is sold as a stock.
    co_await ConvertedRewardsPopup::ShowAsync(changes, master->RewardCategory != rewards[0].Category);
}

} // namespace Zav
