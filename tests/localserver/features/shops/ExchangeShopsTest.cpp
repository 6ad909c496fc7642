/*
 * Buys from exchange shops built out of small masters and checks the price, the limits and where
 * the goods end up. The constructor fixes the clock, fills the masters and then creates the
 * player, whose known starting stocks make each expected number computable. Tests refill a master
 * when they need other rules, or move the clock to reach the next day. Goods may go into the
 * stocks, be opened at once, wait among the presents or arrive as a delivery.
 */
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/services/IBirthdayService.h"
#include "shared/services/IExchangeService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// A new player has 100 diamonds, 2 drinks and a ticket.
class ExchangeShopsTest : public ServerTest {
  protected:
    // The first six are ids of exchange items; Box is the id of a stock.
    static constexpr int Limited = 1, Boxes = 2, Later = 3, Delivered = 4, Flower = 5, Votes = 6, Box = 9801;

    ExchangeShopsTest() {
        // A fixed noon keeps the daily limit and the delivery date independent of the day the
        // tests run.
        server->GetClock().Set(DateTime(2030, 1, 1).AddHours(12));
        Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond"}, {"Id": 501}, {"Id": 601},
                              {"Id": 9801, "Category": "Random"}])");
        Fill<ExchangeMaster>(R"([{"Id": 1}, {"Id": 3, "IsPollingPlace": true, "ShowPollingGauge": true},
                                 {"Id": 2, "Name": "Parcels", "DeliveryEffectId": 1, "DeliveryDate": )" +
                             std::to_string(DateTime(2030, 1, 5).Ticks()) + "}]");
        // The part shared by all items, paid in diamonds. It ends at the key RewardCategory, so
        // each item has to add its own value right after it.
        const std::string row =
            R"("RequiredStockId1": 1, "StartDate": 0, "EndDate": 3155378975999999999, "RewardCategory": )";
        Fill<ExchangeItemMaster>(
            R"([{"Id": 1, "ExchangeId": 1, "RewardId": 601, "RewardAmount": 2, "ExchangeCount": 3, "ResetType": "Daily",
                 "ResetValue": 1, "RequiredAmount1": 10, )" +
            row +
            R"("Stock"}, {"Id": 2, "ExchangeId": 1, "RewardId": 9801, "RewardAmount": 2, "RequiredAmount1": 5, )" +
            row + R"("Stock"}, {"Id": 3, "ExchangeId": 1, "RewardId": 501, "RewardAmount": 1, "RequiredAmount1": 1,
                 "PrerequisiteItems": [1], )" +
            row + R"("Stock"}, {"Id": 4, "ExchangeId": 2, "RewardId": 601, "RewardAmount": 5, "RequiredAmount1": 1, )" +
            row + R"("Stock"}, {"Id": 5, "ExchangeId": 1, "RewardId": 11, "RewardAmount": 1, "RequiredAmount1": 7, )" +
            row + R"("BirthdayFlower"}, {"Id": 6, "ExchangeId": 3, "RewardId": 501, "RewardAmount": 1,
                 "RequiredAmount1": 1, )" +
            row + R"("Stock"}])");
        CreateUser();
    }
    IExchangeService service() { return IExchangeService{client}; }
};

TEST_F(ExchangeShopsTest, ADailyLimitBeginsAgainOnTheNextDay) {
    // Two purchases turn 1 ticket into 1 + 2 * 2 = 5 and 100 diamonds into 80. The answer lists
    // just the changed stocks, so the drinks are absent.
    EXPECT_EQ(Run(service().ExchangeAsync(Limited, 2)).Stocks, (OrderedMap<int, int>{{Ticket, 5}, {Diamond, 80}}));
    // Two of three are used, so two more are refused as a whole, although one would still fit.
    EXPECT_EQ(RefusalOf(service().ExchangeAsync(Limited, 2)), ApiStatusCode::LimitExceed);
    EXPECT_EQ(Run(service().GetLimitExchangeCountAsync()), (OrderedMap<int, int>{{Limited, 2}}));

    server->GetClock().Set(DateTime(2030, 1, 2).AddHours(12));
    EXPECT_TRUE(Run(service().GetLimitExchangeCountAsync()).empty());
    Run(service().ExchangeAsync(Limited, 3));
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 50);
}

TEST_F(ExchangeShopsTest, NothingIsSpentOnWhatIsRefused) {
    // 21 purchases at 5 diamonds cost 105, just above the 100 the player has.
    EXPECT_EQ(RefusalOf(service().ExchangeAsync(Boxes, 21)), ApiStatusCode::ValueNotEnough);
    // This price does not fit into an int; an overflow must not make it look affordable.
    EXPECT_EQ(RefusalOf(service().ExchangeAsync(Boxes, INT_MAX)), ApiStatusCode::ValueNotEnough);
    for (const int count : {0, -1})
        EXPECT_EQ(RefusalOf(service().ExchangeAsync(Limited, count)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(service().ExchangeAsync(Later, 1)), ApiStatusCode::ConditionNotSatisfied);
    // The flower is refused here even though the player could pay; it is sold through the birthday
    // service.
    EXPECT_EQ(RefusalOf(service().ExchangeAsync(Flower, 1)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 100);
    // Buying the prerequisite item opens the item refused above.
    Run(service().ExchangeAsync(Limited, 3));
    EXPECT_EQ(Run(service().ExchangeAsync(Later, 1)).Stocks.at(Drink), 3);
}

TEST_F(ExchangeShopsTest, WhatThePlayerCannotHoldIsNotSold) {
    // With room for 4 tickets and 1 in hand, two purchases would give 5 and are refused, while one
    // gives 3.
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond"}, {"Id": 501}, {"Id": 601, "MaxAmount": 4}])");
    EXPECT_EQ(RefusalOf(service().ExchangeAsync(Limited, 2)), ApiStatusCode::RewardLimitExceed);
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 100);
    EXPECT_EQ(Run(service().ExchangeAsync(Limited, 1)).Stocks.at(Ticket), 3);
}

TEST_F(ExchangeShopsTest, BoxesAreOpenedAtOnce) {
    // The second row has rate 0, so each box surely gives 3 drinks.
    Fill<RandomStockMaster>(
        R"([{"Id": 1, "OriginalStockId": 9801, "StockId": 501, "Amount": 3, "Rate": 1, "RewardCategory": "Stock"},
            {"Id": 2, "OriginalStockId": 9801, "StockId": 601, "Amount": 1, "Rate": 0, "RewardCategory": "Stock"}])");
    // Two purchases of 2 boxes give 4 * 3 = 12 drinks, added to the 2 at the start.
    EXPECT_EQ(Run(service().ExchangeAsync(Boxes, 2)).Stocks, (OrderedMap<int, int>{{Drink, 14}, {Diamond, 90}}));
    EXPECT_FALSE(GetUser().Stocks().contains(Box));

    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond"}, {"Id": 501, "MaxAmount": 15}, {"Id": 601},
                          {"Id": 9801, "Category": "Random"}])");
    // 14 drinks and 6 more would pass the limit of 15. All 6 go to the presents, not just the 5
    // too many, and the price is still paid.
    EXPECT_EQ(Run(service().ExchangeAsync(Boxes, 1)).Stocks, (OrderedMap<int, int>{{Diamond, 85}}));
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    ASSERT_EQ(presents.size(), 1u) << "what the player cannot hold";
    EXPECT_EQ(presents.begin()->second.Reward.Num, 6);
}

TEST_F(ExchangeShopsTest, AParcelArrivesOnItsDay) {
    EXPECT_EQ(Run(service().ExchangeAsync(Delivered, 2)).Stocks, (OrderedMap<int, int>{{Diamond, 98}}));
    const auto deliveries = Run(IPresentService{client}.GetAllPresentsAsync()).Deliveries;
    ASSERT_EQ(deliveries.size(), 1);
    // The delivery carries the date of its exchange, not the day of the purchase.
    EXPECT_EQ(deliveries[0].CreatedAt, DateTime(2030, 1, 5));
    EXPECT_EQ(deliveries[0].Reward.Num, 10);
}

TEST_F(ExchangeShopsTest, AFlowerIsOnlySoldWithAnAcceptedComment) {
    Fill<MapBirthdayFlowerMaster>(R"([{"Id": 11, "CharacterId": 7}])");
    Fill<CommonValueMaster>(R"([{"Type": "BirthdayFlowerCommentMaxLength", "Value": 5},
                                 {"Type": "GameLogicHours", "Value": 8}])");
    const IBirthdayService birthday{client};
    // Six characters are one too many and cost nothing; exactly five are accepted below.
    EXPECT_EQ(RefusalOf(birthday.PurchaseBirthdayFlowerAsync(11, "123456")), ApiStatusCode::StringLengthNotCorrect);
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 100);
    EXPECT_EQ(Run(birthday.PurchaseBirthdayFlowerAsync(11, "12345")).BirthdayFlowers, std::set{11});
    // The same flower cannot be bought twice, so the price of 7 is taken once and 93 diamonds
    // remain.
    EXPECT_EQ(RefusalOf(birthday.PurchaseBirthdayFlowerAsync(11, "12345")), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 93);
}

TEST_F(ExchangeShopsTest, VotesOfAllPlayersAddUp) {
    // The poll may not start at 0, so the votes are measured as a difference.
    const int before = Run(service().GetPollingNumberAsync()).at(Votes);
    Run(service().ExchangeAsync(Votes, 4));
    client = Connect();
    CreateUser();
    Run(service().ExchangeAsync(Votes, 3));
    EXPECT_EQ(Run(service().GetPollingNumberAsync()).at(Votes), before + 7);
    // The polling number adds both players, 4 + 3, while the exchange count is the second player's
    // own 3.
    EXPECT_EQ(Run(service().GetLimitExchangeCountAsync()).at(Votes), 3);
}

} // namespace
