/*
 * Tests an exchange shop from the list of offers to the purchase, with rows that the tests write
 * as JSON. A purchase passes through three popups, for the amount, the confirmation and the
 * result, and the server is called after the confirmation. What was bought then has to agree in
 * the offer's own count, the client's stocks and the server's stocks. The other cases cover which
 * offers are listed and in what order, what a popup may reveal, and where the list stands after a
 * change.
 */
#include "client/app/popups/SimplePopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/scenes/shops/ExchangeShopTopPresenter.h"
#include "client/scenes/shops/exchange/ExchangeItemListView.h"
#include "client/scenes/shops/exchange/ExchangeShopHelper.h"
#include "client/ui/sortfilter/CharacterFilterModel.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "engine/draw/Screen.h"
#include "engine/input/Touches.h"
#include "engine/wire/MessagePack.h"
#include "shared/masters/GachaDrawMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

// The JSON rows below write these ids out as numbers, so a change here has to be made there too.
constexpr int Coins = 9901, Tickets = 601;

/// Shop 7 sells tickets for 10 coins each, three times at most.
class ExchangeShopTest : public GameFixture {
  protected:
    // The test framework builds the fixture before it calls SetUp, so these rows are already in
    // place when GameFixture::SetUp runs.
    ExchangeShopTest() {
        OverrideRows<ExchangeMaster>(R"({"Id": 7, "Name": "Pier", "CategoryName": "Test"})");
        AddPicture("ondemand/exchange_shop/exchange_shop_0007.png");
        SetOffers({R"("Id": 71, "RewardId": 601, "ExchangeCount": 3)"});
    }
    void SetUp() override {
        GameFixture::SetUp();
        SetStock(Coins, 100);
        SetStock(Tickets, 5);
    }
    /// Each row costs 10 coins unless it says otherwise.
    static void SetOffers(const std::vector<std::string>& rows) {
        // The text of `row` comes last in its object, so a key that it repeats replaces the
        // default: an offer can name another RequiredStockId1 or RewardCategory.
        std::string json;
        for (const std::string& row : rows)
            json += (json.empty() ? "" : ", ") +
                    (R"({"ExchangeId": 7, "RewardCategory": "Stock", "RewardAmount": 1, "RequiredStockId1": 9901,
                         "RequiredAmount1": 10, )" +
                     std::string(Always) + ", " + row + "}");
        // Replaces the whole table, so the offers of an earlier call, such as the constructor's,
        // are gone.
        ReplaceTable<ExchangeItemMaster>(json);
    }
    ExchangeShopTopPresenter& OpenShop() {
        return Open<ExchangeShopTopPresenter>(
            [](ExchangeShopTopPresenter& screen) { return screen.InitializeAsync(ExchangeMaster::Get(7)); });
    }
    static ExchangeItemListView& List() { return *Scenes::Find<ExchangeItemListView>(); }
    // In the order of the list, so a test can compare sorting and filtering together.
    static std::vector<int> ListedIds() {
        std::vector<int> ids;
        for (const auto& item : List().DataList())
            ids.push_back(item->Master->Id);
        return ids;
    }
    // Buys one of the first offer, as the amount is left as proposed. It returns after the result
    // popup was closed, so the stocks can be read at once.
    void Buy() {
        Do({"tap Items/0"});
        Answer("How many", "Exchange");
        Answer("Please confirm", "OK");
        Answer("Exchanged!", "OK");
    }
};

TEST_F(ExchangeShopTest, ACountStaysWithinTheLimitAndThePurse) {
    OpenShop();
    // 100 coins would pay for 10, but the limit of the offer is 3. 25 coins pay for 2, which is
    // below the limit. The 20 typed in has to be cut to the smaller of the two.
    for (const auto& [coins, most] : {std::pair(100, "3"), {25, "2"}}) {
        SetStock(Coins, coins);
        Do({"tap Items/0", "tap Popup/InputField", "key SelectAll", "type 20", "key Enter"});
        Do({Format("expect Popup/InputField/\"{0}\"", most), "tap Popup/\"Cancel\""});
    }
    EXPECT_EQ(CountCalls("IExchangeService/ExchangeAsync"), 0);
}

TEST_F(ExchangeShopTest, OffersThatAppearWhenTheWindowGrowsExplainTheirPrice) {
    std::vector<std::string> offers;
    for (int i = 0; i < 60; ++i)
        offers.push_back(Format(R"("Id": {0}, "RewardId": 601)", 7100 + i));
    SetOffers(offers);
    OpenShop();
    const auto cells = [] { return List().GetComponentsInChildren<ExchangeItemView>(); };
    const size_t before = cells().size();
    // Puts the window back when the test ends, also when the assertion below leaves it early.
    const Disposing restore = Disposable([] { Screen::SetResolution(1920, 1080); });
    Screen::SetResolution(1440, 1440);
    RunFrames(30);
    // Without new cells, the rest would only test those that were there from the start.
    ASSERT_GT(cells().size(), before);

    int explanations = 0;
    const Disposing listening = List().OnClickRequiredItemView().Subscribe([&] { ++explanations; });
    // Clicks each button directly, so it does not matter where a cell lies on the screen. The
    // count must match exactly: a later cell that was not connected gives too few, one connected
    // twice gives too many.
    for (const auto& cell : cells())
        cell->GetComponentInChildren<ExchangeItemRequiredView>()->GetComponent<Button>()->OnClick().Publish();
    EXPECT_EQ(explanations, int(cells().size()));
}

TEST_F(ExchangeShopTest, AsManyAreBoughtAndPaidForAsWereChosen) {
    OpenShop();
    // Plus raises the amount from 1 to 2. That leaves 3 - 2 = 1 to buy, makes 5 + 2 = 7 tickets
    // and costs 2 * 10 coins, so 80 of 100 remain.
    Do({"tap Items/0", "tap Popup/Plus"});
    Answer("How many", "Exchange");
    Answer("Please confirm", "OK");
    Answer("Exchanged!", "OK");
    EXPECT_EQ(List().DataList()[0]->RemainingCount(), 1);
    EXPECT_EQ(AskServer().Stocks()[Tickets], 7);
    EXPECT_EQ(AskServer().Stocks()[Coins], 80);
    EXPECT_EQ(Player::GetStockNum(Coins), 80);
}

TEST_F(ExchangeShopTest, ASecretOfferIsNotGivenAwayByTheNumberHeld) {
    OpenShop();
    // Shows first that an ordinary shop has this line. Otherwise its absence below would prove
    // nothing.
    Do({"tap Items/0", "expect Popup/\"You will have\"", "tap Popup/\"Cancel\""});

    OverrideRows<ExchangeMaster>(
        R"({"Id": 7, "Name": "Pier", "CategoryName": "Test", "IsSecret": true, "SecretName": "Crate"})");
    OpenShop();
    // The number held would tell which stock is inside, so the line must be missing from the popup
    // for the amount and from the confirmation.
    Do({"tap Items/0", "expect Crate", "absent Popup/\"You will have\""});
    Answer("How many", "Exchange");
    Do({"expect Please confirm", "absent Popup/\"You will have\""});
}

TEST_F(ExchangeShopTest, WhatIsOpenedAtOnceOrComesLaterIsNotHeld) {
    // The reward is a box that is opened on purchase, so there is no number of boxes to announce.
    SetOffers({R"("Id": 71, "RewardId": 9801)"});
    OpenShop();
    Do({"tap Items/0", "expect Mystery Box", "absent Popup/\"You will have\"", "tap Popup/\"Cancel\""});

    SetOffers({R"("Id": 71, "RewardId": 601)"});
    // The ticket is an ordinary reward again, and what differs from a usual shop is the delivery
    // effect, which alone must remove the line.
    OverrideRows<ExchangeMaster>(R"({"Id": 7, "Name": "Pier", "CategoryName": "Test", "DeliveryEffectId": 1})");
    OpenShop();
    Do({"tap Items/0", "expect Draw Ticket", "absent Popup/\"You will have\""});
}

TEST_F(ExchangeShopTest, TheBackKeyNeverSpends) {
    OpenShop();
    // Goes back from the amount here and from the confirmation in the next step, the last point
    // before the call. Either way the popups close and nothing is sent.
    Do({"tap Items/0", "settle", "back", "absent Popup"});
    Do({"tap Items/0", "tap Popup/\"Exchange\"", "expect Please confirm", "settle", "back", "absent Popup"});
    EXPECT_EQ(CountCalls("IExchangeService/ExchangeAsync"), 0);
}

TEST_F(ExchangeShopTest, ARefusedExchangeLeavesEverythingAsItWas) {
    OpenShop();
    // Given no count, the failure lasts until StopFailing.
    FailCall("IExchangeService/ExchangeAsync", ApiStatusCode::LimitExceed);
    ExpectError("ExchangeAsync");
    Do({"tap Items/0"});
    Answer("How many", "Exchange");
    Answer("Please confirm", "OK");
    Answer("limit has been reached", "OK");
    EXPECT_EQ(List().DataList()[0]->ExchangedCount, 0);
    EXPECT_EQ(Player::GetStockNum(Tickets), 5);
    StopFailing();
    // The same purchase now works, so the refusal left the shop usable, and the tickets go from 5
    // to 6.
    Buy();
    EXPECT_EQ(Player::GetStockNum(Tickets), 6);
}

TEST_F(ExchangeShopTest, WhatWasBoughtStaysBoughtOnTheWayBack) {
    // Shared by both screens and alive longer than either. The purchase is entered here by the
    // first, so the second can show 3 - 1 = 2 left without asking the server for the counts.
    const auto counts = std::make_shared<OrderedMap<int, int>>();
    const auto open = [&] {
        Open<ExchangeShopTopPresenter>([counts](ExchangeShopTopPresenter& screen) {
            return screen.InitializeAsync(ExchangeMaster::Get(7), counts);
        });
    };
    open();
    Buy();
    open();
    EXPECT_EQ(List().DataList()[0]->RemainingCount(), 2);
    EXPECT_EQ(CountCalls("GetLimitExchangeCountAsync"), 0);
}

TEST_F(ExchangeShopTest, OffersFollowThoseThatMustBeBoughtFirst) {
    // Of seven offers three are listed: 74 comes first as it is recommended, then 71 and 73. 72
    // waits for 71 to be bought, 75 and 76 have an unknown reward, and 77 has an unknown price.
    SetOffers({R"("Id": 71, "RewardId": 601, "ExchangeCount": 1)",
               R"("Id": 72, "RewardId": 102, "PrerequisiteItems": [71])", R"("Id": 73, "RewardId": 103)",
               R"("Id": 74, "RewardId": 101, "Recommend": true)", R"("Id": 75, "RewardId": 987654)",
               R"("Id": 76, "RewardCategory": "Stamp", "RewardId": 987654)",
               R"("Id": 77, "RewardId": 101, "RequiredStockId1": 987654)"});
    OpenShop();
    EXPECT_EQ(ListedIds(), (std::vector{74, 71, 73})) << "without those whose reward or price has no row";
    // The second entry is 71, which can be bought once. That unlocks 72, which takes its place by
    // id, and sends 71 to the end as sold out.
    Do({"tap Items/1"});
    Answer("How many", "Exchange");
    Answer("Please confirm", "OK");
    Answer("Exchanged!", "OK");
    EXPECT_EQ(ListedIds(), (std::vector{74, 72, 73, 71})) << "sold out offers come last";
}

TEST_F(ExchangeShopTest, AnExchangeKeepsThePlaceInATab) {
    OverrideRows<ExchangeMaster>(R"({"Id": 7, "IsTabVisible": true})");
    std::vector<std::string> offers;
    // The odd ids give tickets, so 15 of the 30 offers belong to the tab "Tickets".
    for (int id = 101; id <= 130; ++id)
        offers.push_back(Format(R"("Id": {0}, "RewardId": {1})", id, id % 2 ? 601 : 102));
    SetOffers(offers);
    OpenShop();
    Do({"tap CategoryTab/\"Tickets\"", "drag Items up 600", "settle"});
    EXPECT_EQ(List().DataList().Count(), 15);
    const float position = List().GetContentPosition();
    // Far enough down for a jump to the top after the purchase to be noticed.
    EXPECT_GT(position, 400);
    Do({"tap Items/\"Draw Ticket\""});
    Answer("How many", "Exchange");
    Answer("Please confirm", "OK");
    Answer("Exchanged!", "OK");
    EXPECT_NEAR(List().GetContentPosition(), position, 1);
}

TEST_F(ExchangeShopTest, ATabCanBeFilteredByCharacters) {
    OverrideRows<ExchangeMaster>(R"({"Id": 7, "IsTabVisible": true, "FilterType": ["CharacterFilter"]})");
    // The character chosen below goes with the value 5. The tab "Tickets" holds only offer 71 and
    // becomes empty, while the tab "All" keeps the filter and lists 72.
    SetOffers({R"("Id": 71, "RewardId": 601, "FilterValue": 1)", R"("Id": 72, "RewardId": 102, "FilterValue": 5)"});
    OpenShop();
    Do({"tap CategoryTab/\"Tickets\"", "tap CharacterFilterButton/SortTypeButton", "tap Popup/\"Ilka\"",
        "tap Popup/\"OK\"", "expect There is nothing left", "tap CategoryTab/\"All\""});
    EXPECT_EQ(ListedIds(), std::vector{72});
    Do({"tap Items/Price", "expect ExchangeMaterialBalloon/\"Coins\""});
}

TEST_F(ExchangeShopTest, TheNameOfAStockDoesNotStayWhereItsPriceWas) {
    std::vector<std::string> offers;
    for (int id = 101; id <= 130; ++id)
        offers.push_back(Format(R"("Id": {0}, "RewardId": 601)", id));
    SetOffers(offers);
    OpenShop();
    Do({"tap Items/Price", "expect ExchangeMaterialBalloon/\"Coins\""});
    // The wheel scrolls what lies under the pointer, so the pointer is first moved from the price
    // to the middle of the list.
    Touches::MovePointer({960, 540});
    Touches::TurnWheel({0, -2});
    // Waits for the list to move, since the name may stay for as long as its price has not left
    // its place.
    RunUntil([] { return List().GetContentPosition() > 0; });
    Do({"absent ExchangeMaterialBalloon"});
}

TEST_F(ExchangeShopTest, PopupsLeadToAShopOrToAllOfThem) {
    // The second row is null and stands for no particular shop, so the button has to lead to the
    // list of all shops.
    for (const auto& shop : {ExchangeMaster::Get(7), ExchangeMaster::Row()}) {
        const auto popup = Run(PopupCreator::CreateAsync<Zav::SimplePopup>());
        Run(popup->CreateExchangeButtonAsync(shop));
        Run(popup->ShowAsync());
        Do({"tap Popup/\"Exchange\""});
        // The casts give both branches of the conditional the same type, as the two waits return
        // different screens.
        shop ? void(WaitFor<ExchangeShopTopPresenter>()) : void(WaitFor<ExchangeShopListPresenter>());
    }
}

TEST_F(ExchangeShopTest, TheWayToAnOfferLeadsToItsRow) {
    std::vector<std::string> offers;
    // Offer 125 is the one ticket among 30 and far down the list, so its name is seen only if the
    // screen scrolls to the requested row.
    for (int id = 101; id <= 130; ++id)
        offers.push_back(Format(R"("Id": {0}, "RewardId": {1})", id, id == 125 ? 601 : 102));
    SetOffers(offers);
    Open<ExchangeShopTopPresenter>(
        [](ExchangeShopTopPresenter& screen) { return screen.InitializeAsync(ExchangeMaster::Get(7), nullptr, 125); });
    Do({"expect Draw Ticket"});
}

TEST_F(ExchangeShopTest, ABoxDoesNotGiveBackWhatWasPaidForIt) {
    ExchangeItemMaster offer;
    offer.RequiredStockId1 = 1;
    offer.RequiredAmount1 = 5;
    Inventory before, changes;
    // Both inventories hold totals, not differences. The price of 5 takes the 2 of stock 1 and
    // another 3 of stock 2, which falls from 10 to 7. Only 102 grows, from 7 to 9, so the box held
    // 2 of it.
    before.Stocks = {{1, 2}, {2, 10}, {102, 7}};
    changes.Stocks = {{1, 0}, {2, 7}, {102, 9}}; // diamonds are paid with paid ones when they run out
    const auto contents = ExchangeShopHelper::GetBoxContents(offer, 1, changes, before);
    ASSERT_EQ(contents.size(), 1);
    EXPECT_EQ(contents[0].Id, 102);
    EXPECT_EQ(contents[0].Num, 2);
}

TEST_F(ExchangeShopTest, ABoxWithoutContentsIsShownItself) {
    SetOffers({R"("Id": 71, "RewardId": 9801)"});
    OpenShop();
    Inventory changes;
    // The reply names the coins left, 100 - 10 = 90, and nothing that came out of the box. Buy
    // still waits for the result popup, so it has to appear without any contents to list.
    changes.Stocks = {{Coins, 90}};
    AnswerCall("IExchangeService/ExchangeAsync", ToMessagePack(changes));
    Buy();
    EXPECT_EQ(Player::GetStockNum(Coins), 90);
    EXPECT_EQ(List().DataList()[0]->ExchangedCount, 1);
}

} // namespace
} // namespace Zav
