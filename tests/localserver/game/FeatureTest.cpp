/*
 * Checks the frame that features are built on, with a small feature of its own that writes a line
 * into the player's saved diary for the events it hears. The tests send requests through the
 * client, or change a player directly with EditPlayer, and then read the diary, the stocks or the
 * rewards. Calling Start again in the middle of a test restarts the server, which shows what was
 * stored and lets it read a changed settings file.
 */
#include "localserver/game/Feature.h"

#include "shared/services/ILiveService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// The events that a player has had.
struct Diary {
    static constexpr std::string_view Key = "TestDiary";

    std::vector<std::string> lines;

    FIELDS(lines)
};

constexpr auto DiaryBadge = NotificationType(98); // no real feature counts it

FEATURE(TestDiary) {
    auto note = [](Player& player, std::string line) { player.State<Diary>().lines.push_back(std::move(line)); };
    feature.On<CardGained>([=](Player& player, auto& event) { note(player, Format("card {0}", event.cardId)); });
    feature.On<StockSpent>([=](Player& player, auto& event) { note(player, Format("spent {0}", event.stockId)); });
    feature.On<LiveFinished>([=](Player& player, auto& event) { note(player, event.isCleared ? "cleared" : "lost"); });
    feature.On<DayBegan>([=](Player& player, auto&) { note(player, "day"); });
    // The badge carries the length of the diary, so a test can read it from the client's latest
    // response without opening the player's state.
    feature.Notify(DiaryBadge, [](Player& player) { return int(player.State<Diary>().lines.size()); });
}

using FeatureTest = ServerTest;

TEST_F(FeatureTest, NoMethodHasTwoHandlers) { EXPECT_THAT(Registry::OfAllFeatures().Conflicts(), testing::IsEmpty()); }

// The second recovery fails and must leave no line, so "spent 501" stands there once. Two calls of
// GetUser after midnight add one "day", which makes six lines, the number on the badge.
TEST_F(FeatureTest, ListenersRunInsideTheTransaction) {
    CreateUser();
    Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}}));
    EXPECT_NE(StatusOf(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}, {Ticket, 5}})),
              0);
    const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
    Run(ILiveService{client}.FinishAsync({.PlayIdx = play, .ScoreData = {.Hp = 1}}));
    server->GetClock().Advance(TimeSpan::FromDays(1));
    GetUser();
    GetUser();
    EXPECT_EQ(client->latest.Notifications.value().at(DiaryBadge), 6);

    // The lines are compared after a restart, so they must have been stored and not merely kept in
    // memory.
    Start();
    server->EditPlayer(1, [](Player& player) {
        EXPECT_THAT(player.State<Diary>().lines,
                    testing::ElementsAre("card 11", "card 12", "day", "spent 501", "cleared", "day"));
    });
}

TEST_F(FeatureTest, StateBelongsToOnePlayerUnlessItIsShared) {
    CreateUser();
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        player.State<Diary>().lines = {"mine"};
        player.SharedState<Diary>().lines = {"ours"};
    });
    server->EditPlayer(2, [](Player& player) {
        EXPECT_THAT(player.State<Diary>().lines, testing::Not(testing::Contains("mine")));
        EXPECT_THAT(player.SharedState<Diary>().lines, testing::ElementsAre("ours"));
    });
}

TEST_F(FeatureTest, AVeteranHasAPastAndEachFeatureAddsItsShare) {
    Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 7, "RarityId": 1, "EndDate": 3155378975999999999},
                         {"Id": 12, "CharacterId": 7, "RarityId": 1}])");
    server->SetVeteran(true);
    CreateUser();
    UserResponse user = GetUser();
    EXPECT_GT(user.Stocks().at(Diamond), 10'000);
    EXPECT_GT(user.Cards().at(11)->Affection, 0);
    EXPECT_TRUE(Run(IUserService{client}.GetTermsOfServiceAgreementStatus()));
}

TEST_F(FeatureTest, WhatThePlayerOwnsComesAsSomethingElse) {
    engine::WriteFileSafely(content / "server/Economy.json",
                            R"({"CardsWithoutTutorial": [11, 12], "ShellsForOwned": 20})");
    Start();
    client = Connect();
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        const Reward honor{RewardCategory::Honor, 5, 1};
        EXPECT_TRUE(player.Give({honor}).ConvertedRewards.empty());
        // The honor is owned already, and the first club item makes the second a duplicate within
        // the same call. That is two conversions at 20 shells, hence 40.
        const Inventory changes = player.Give({honor, {RewardCategory::ClubItem, 3}, {RewardCategory::ClubItem, 3}});
        ASSERT_EQ(changes.ConvertedRewards.size(), 2u);
        EXPECT_EQ(changes.ConvertedRewards[0].first.Id, 5);
        EXPECT_EQ(changes.ConvertedRewards[0].second.at(0).Num, 20);
        EXPECT_EQ(changes.Stocks.at(StockMaster::SoundShellId), 40);
    });
}

TEST_F(FeatureTest, ARewardNeverTakesAnythingAway) {
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        player.Give({{RewardCategory::ClubItem, 3}}).ClubItems.at(3)->Level = 5;
        // Giving an owned club item again must not reset its level from 5, and a huge amount of
        // stock must end at INT_MAX instead of overflowing.
        player.Give({{RewardCategory::ClubItem, 3}, {RewardCategory::Stock, Diamond, INT_MAX}}, 2);
        EXPECT_EQ(player.data.ClubItems().at(3)->Level, 5);
        EXPECT_EQ(player.data.Stocks().at(Diamond), INT_MAX);
    });
}

} // namespace
