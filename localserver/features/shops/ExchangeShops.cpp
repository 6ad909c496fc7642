/*
 * Handles the exchange shops, the purchase of birthday flowers and the votes that are cast by
 * exchanging. Both kinds of purchase pass through `RequireOffer`, then `Pay`, and only then hand
 * out the reward. `Pay` notes per player how often and when an offer was taken, and
 * `GetTakenCount` derives from this what still counts towards the limit. Votes are kept in a state
 * shared by all players, to which `GetVotes` adds those of made-up voters without storing them.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/map/BirthdayFlowers.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/features/presents/Deliveries.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/SpentStocks.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/outgame/ExchangeRules.h"
#include "shared/services/IBirthdayService.h"
#include "shared/services/IExchangeService.h"

#include <numeric>

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

struct Exchanges {
    static constexpr std::string_view Key = "Exchanges";

    struct Taken {
        int count = 0;
        // Decides whether `count` still applies: once a new reset period has begun after this
        // date, the count is taken as 0.
        DateTime last;

        FIELDS(count, last)
    };

    std::map<int, Taken> byOffer;

    FIELDS(byOffer)
};

/// The votes of all accounts on this server.
struct Votes {
    static constexpr std::string_view Key = "Votes";

    std::map<int, int> byOffer;
    DateTime cycleStart; ///< when they were last counted anew

    FIELDS(byOffer, cycleStart)
};

/// The votes of this round.
std::map<int, int>& GetTally(Player& player) {
    auto& votes = player.SharedState<Votes>();
    // `std::exchange` stores the new start and returns the old one, so the tally is cleared at
    // most once per cycle, by whichever request comes first. The state belongs to no single
    // player, so it can't wait for a player's `CycleBegan`.
    if (const DateTime start = player.world.cycleStart; std::exchange(votes.cycleStart, start) != start)
        CycleBegan{start}.Forget<ExchangeItemMaster>(votes.byOffer);
    return votes.byOffer;
}

/// How often the player took an offer since its last reset.
int GetTakenCount(Player& player, const ExchangeItemMaster& offer) {
    const auto taken = GetOrDefault(player.State<Exchanges>().byOffer, offer.Id);
    const auto period = GetResetPeriod(offer.ResetType, offer.ResetValue, offer.StartDate, player.now);
    // The stored count is not touched here. An outdated one stays in the state until `Pay`
    // overwrites it.
    return taken.last < period.Start ? 0 : taken.count;
}

OrderedMap<int, int> GetCounts(Player& player) {
    OrderedMap<int, int> counts;
    // Entries whose offer no longer has a row are skipped, and so are those that have been reset
    // to 0.
    for (const auto& [id, taken] : player.State<Exchanges>().byOffer)
        if (const auto offer = ExchangeItemMaster::GetOrDefault(id))
            if (const int count = GetTakenCount(player, *offer); count > 0)
                counts[id] = count;
    return counts;
}

/// Made-up players vote too, each for one candidate of a shop.
OrderedMap<int, int> GetVotes(Player& player) {
    OrderedMap<int, int> votes;
    for (const auto& shop : ExchangeMaster::GetList()) {
        if (!shop->ShowPollingGauge)
            continue;
        const auto candidates = shop->GetItems();
        // Every candidate gets an entry, even with no votes at all.
        for (const auto& candidate : candidates)
            votes[candidate->Id] = GetOrDefault(GetTally(player), candidate->Id);
        if (!candidates.empty())
            for (const int64_t voter : GetRoster(player.world)) {
                // Seeding with the voter and the shop makes each made-up player vote the same way
                // on every call. With the world's dice the numbers would jump at each request.
                Dice dice(uint64_t(voter), uint64_t(shop->Id));
                // The right side is evaluated first, so the number of votes is drawn before the
                // candidate. Splitting the line the other way round would change all the results.
                votes[dice.Pick(candidates)->Id] += dice.Between(1, 20);
            }
    }
    return votes;
}

/// Refuses an offer that a shop would not show, or not that often.
void RequireOffer(Player& player, const ExchangeItemMaster& offer, int times) {
    Require(offer.IsExchangeableTerm(player.now), ApiStatusCode::TermsNotValid);
    // The check of `times` also keeps the price and the stored count from going down with a
    // negative number.
    Require(times > 0 && offer.RewardId > 0 && !GetConditionCard(offer, player.data) &&
            player.data.CanGetReward(offer.RewardCategory, offer.RewardId));
    Require(times <= GetRemainingCount(offer, GetTakenCount(player, offer), player.data), ApiStatusCode::LimitExceed);
    // Each prerequisite must be used up: one with a single exchange left still blocks the offer.
    // Prerequisites that have no row, are not on display or give something the player can't get
    // don't block it, as they could never be completed.
    for (const int id : offer.PrerequisiteItems)
        if (const auto first = ExchangeItemMaster::GetOrDefault(id);
            first && first->IsValidDisplayTerm(player.now) &&
            player.data.CanGetReward(first->RewardCategory, first->RewardId))
            Require(GetRemainingCount(*first, GetTakenCount(player, *first), player.data) < 1);
}

void Pay(Player& player, const ExchangeItemMaster& offer, int times) {
    for (const auto& [stockId, amount] : offer.GetRequiredStocks()) {
        // The product needs 64 bits: 50,000 times 50,000 is 2.5 billion, more than an `int` holds.
        // Such a price is refused before the cast below.
        const int64_t price = int64_t(amount) * times;
        Require(price <= INT_MAX, ApiStatusCode::ValueNotEnough);
        player.Spend(stockId, int(price));
    }
    auto& taken = player.State<Exchanges>().byOffer[offer.Id];
    // The old count is read through `GetTakenCount` while the old date is still in place. With 5
    // taken in an earlier period and 2 now, the new count is 2 and not 7.
    taken = {GetTakenCount(player, offer) + times, player.now};
    player.Emit(PlayerAction{MissionCondition::ExchangeItems, times});
}

/// Draws the contents of that many boxes, with equal rewards added up.
std::vector<Reward> OpenBoxes(Player& player, int boxId, int64_t count) {
    constexpr int64_t MostDraws = 10'000; // more boxes share these draws
    const auto outcomes = RandomStockMaster::Where([=](auto& row) { return row->OriginalStockId == boxId; }).ToList();
    const int total =
        std::accumulate(outcomes.begin(), outcomes.end(), 0, [](int sum, auto& row) { return sum + row->Rate; });
    // Without any weight there is nothing to draw, and the range of the dice below would be empty.
    Require(total > 0);
    std::map<int, int64_t> drawn;
    const int64_t draws = std::min(count, MostDraws);
    for (int64_t i = 0; i < draws; ++i) {
        // The roll falls to the outcome that brings it to 0 or below. With rates of 70 and 30, a
        // roll of 70 takes the first, and 75 leaves 5 and takes the second. An outcome with a rate
        // of 0 is never chosen.
        int roll = player.world.dice.Between(1, total);
        for (const auto& outcome : outcomes)
            if ((roll -= outcome->Rate) <= 0) {
                // Each draw stands for an equal share of the boxes, and the first draws take the
                // remainder. For 25,000 boxes, 5,000 draws count 3 and the other 5,000 count 2,
                // which gives 25,000 again.
                drawn[outcome->Id] += count / draws + (i < count % draws);
                break;
            }
    }
    std::vector<Reward> rewards;
    for (const auto& [id, times] : drawn) {
        Reward reward = RandomStockMaster::Get(id)->ToReward();
        // An amount of 0 in the row counts as 1, and the product is capped where an `int` ends.
        reward.Num = int(std::min<int64_t>(int64_t(std::max(reward.Num, 1)) * times, INT_MAX));
        rewards.push_back(reward);
    }
    return rewards;
}

Inventory Exchange(Player& player, int offerId, int times) {
    const auto offer = ExchangeItemMaster::Get(offerId);
    const auto shop = offer->Exchange();
    Require(offer->RewardCategory != RewardCategory::BirthdayFlower); // they come with a comment
    RequireOffer(player, *offer, times);
    Reward reward{offer->RewardCategory, offer->RewardId, offer->RewardAmount};
    const int64_t amount = int64_t(std::max(reward.Num, 1)) * times;
    // For anything but a stock this is null, which the checks below rely on.
    const auto stock = reward.Category == RewardCategory::Stock ? StockMaster::Get(reward.Id) : StockMaster::Row();
    // Delivery takes precedence: a box from a shop that delivers is ordered as it is and not
    // opened here.
    const bool isDelivered = shop->DeliveryEffectId > 0, isBox = stock && stock->Category == StockCategory::Random;
    // What exceeds the limit would be paid for and lost. Who votes wants the vote, not the thanks.
    if (stock && stock->MaxAmount > 0 && !isDelivered && !isBox && !shop->IsPollingPlace)
        Require(GetOrDefault(player.data.Stocks(), stock->Id) + amount <= stock->MaxAmount,
                ApiStatusCode::RewardLimitExceed);

    // This copy has to be made before the payment, since the answer is built by comparing against
    // it.
    const auto before = player.data.Stocks();
    Pay(player, *offer, times);
    // The votes are stored under the offer's id, which `GetVotes` looks up as the candidate's.
    if (shop->IsPollingPlace)
        GetTally(player)[offerId] += times;

    Inventory changes;
    if (isDelivered) {
        // The order carries the whole amount, while `changes` stays empty because nothing is
        // received yet.
        reward.Num = int(std::min<int64_t>(amount, INT_MAX));
        player.Emit(DeliveryOrdered{{reward}, shop->Name, shop->DeliveryDate});
    } else if (isBox) {
        changes = player.GiveOrSend(OpenBoxes(player, stock->Id, amount), stock->Name);
    } else {
        // `reward.Num` is still the amount of one exchange here, as `times` is passed separately.
        changes = player.Give({reward}, times);
    }
    return WithSpentStocks(player, before, std::move(changes));
}

Inventory PurchaseFlower(Player& player, int flowerId, const std::string& comment) {
    // The request names the flower and not the offer, so the offer that is on sale now has to be
    // found first.
    const auto offer = ExchangeItemMaster::FirstOrDefault([&](auto& row) {
        return row->RewardCategory == RewardCategory::BirthdayFlower && row->RewardId == flowerId &&
               row->IsExchangeableTerm(player.now);
    });
    Require(offer != nullptr, ApiStatusCode::TermsNotValid);
    RequireOffer(player, *offer, 1);
    // Comes after the checks, so that a refused offer leaves no comment behind.
    FlowerComments::Write(player, flowerId, comment);

    const auto before = player.data.Stocks();
    Pay(player, *offer, 1);
    const Inventory changes = player.Give({{RewardCategory::BirthdayFlower, flowerId, 1}});
    const auto shop = offer->Exchange();
    // The flower itself is given at once. Its bonus is only ordered, and only if it has a reward
    // row and the shop delivers.
    if (const auto bonus = RewardMaster::GetOrDefault(MapBirthdayFlowerMaster::Get(flowerId)->BonusRewardId);
        bonus && shop->DeliveryEffectId > 0)
        player.Emit(DeliveryOrdered{{ToReward(*bonus)}, shop->Name, shop->DeliveryDate});
    return WithSpentStocks(player, before, changes);
}

void BeginOffersAnew(Player& player, const CycleBegan& cycle) {
    cycle.Forget<ExchangeItemMaster>(player.State<Exchanges>().byOffer);
}

} // namespace

FEATURE(ExchangeShops) {
    feature.Answer(&IExchangeService::GetLimitExchangeCountAsync, GetCounts);
    feature.Answer(&IExchangeService::GetPollingNumberAsync, GetVotes);
    feature.Answer(&IExchangeService::ExchangeAsync, Exchange);
    feature.Answer(&IBirthdayService::PurchaseBirthdayFlowerAsync, PurchaseFlower);
    feature.On<CycleBegan>(BeginOffersAnew);
    // `GetTakenCount` compares these dates with the reset period, so each one is passed on from
    // the stored entry itself, not from a copy.
    feature.On<LoggedIn>([](Player& player, const LoggedIn& login) {
        for (auto& [id, taken] : player.State<Exchanges>().byOffer)
            login.Correct(taken.last);
    });
}

} // namespace LocalServer
