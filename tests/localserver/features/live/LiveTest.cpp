/*
 * Follows a live from its start, which takes voltage and checks charts, deck and release date, to
 * its finish, which checks the reported score and hands out rewards and records. The PlayIdx
 * returned by the start ties the two calls together and can be finished successfully only once.
 * Tests create a player first and mostly leave the voltage at zero when they are not about its
 * cost or the reward it buys. Answers are compared either with the result of the finish or with
 * the player as read back afterwards.
 */
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using LiveTest = ServerTest;

TEST_F(LiveTest, ALiveCostsVoltageAndBringsItsReward) {
    CreateUser();
    const LiveStartRequest request{.ChartIds = {Chart}, .VoltageUseCount = 3, .DeckId = 1};
    auto started = Run(ILiveService{client}.StartSoloLiveAsync(request));
    // A new player has 10 voltage, and 10 - 3 = 7.
    EXPECT_EQ(started.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 7);

    LiveFinishRequest finish{
        .PlayIdx = started.PlayIdx,
        .ScoreData = {.Hp = 100, .Score = 90'000, .MaxCombo = 90, .PerfectCount = 90, .GoodCount = 10}};
    auto result = Run(ILiveService{client}.FinishAsync(finish));
    EXPECT_EQ(result.Rewards.at(0).Num, 30);
    // The inventory of a result lists only the stocks that the live changed: the 100 diamonds of a
    // new player plus the 30 just won.
    EXPECT_EQ(result.Inventory->Stocks, (OrderedMap<int, int>{{Diamond, 130}}));
    EXPECT_EQ(result.ModifiedUserLevel->Value, 2);
    EXPECT_EQ(result.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 11) << "the new level restores some";
    EXPECT_EQ(result.Cards.size(), 2u);
    EXPECT_EQ(result.ClearInfos.at(Chart)->ClearRank, ClearRank::Normal);
    // The same PlayIdx a second time must not pay again.
    EXPECT_EQ(StatusOf(ILiveService{client}.FinishAsync(finish)), int(ApiStatusCode::LiveAlreadyEnded));

    // A worse play without voltage is counted, but costs and grants nothing.
    finish.PlayIdx = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
    // Replaces the whole score, so the combo and the perfects of the first play are gone. One Hp
    // still clears the live, which is why it is counted.
    finish.ScoreData = {.Hp = 1, .Score = 100, .MissCount = 100};
    EXPECT_TRUE(Run(ILiveService{client}.FinishAsync(finish)).Rewards.empty());
    UserResponse user = GetUser();
    EXPECT_EQ(user.Stocks().at(Diamond), 130);
    EXPECT_EQ(user.Cards().at(11)->Affection, 3);
    EXPECT_EQ(user.Profile->ProfileCard->Affection, 3) << "the same card";
    EXPECT_EQ(user.UnitLevels.at(4).Exp, 30);
    const ClearInfo& record = *user.ChartClearInfos.at(Chart);
    // The count rises with each cleared play, while the score keeps the better of 90,000 and 100.
    EXPECT_EQ(record.ClearCount, 2);
    EXPECT_EQ(record.SoloScore, 90'000);
    EXPECT_EQ(Run(ILiveService{client}.GetTotalRatingAsync(1)), 30);
}

TEST_F(LiveTest, WhatThePlayerCannotHoldGoesToThePresentBox) {
    // Both limits are set just below what the player would reach: 100 + 30 diamonds against 120,
    // and 1 + 10 tickets against 5.
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond", "MaxAmount": 120}, {"Id": 501},
                          {"Id": 601, "MaxAmount": 5}])");
    CreateUser();
    const LiveStartRequest request{.ChartIds = {EasyChart}, .VoltageUseCount = 3, .DeckId = 1};
    const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync(request)).PlayIdx;
    const auto result = Run(ILiveService{client}.FinishAsync({.PlayIdx = play, .ScoreData = {.Hp = 1}}));
    EXPECT_EQ(result.Rewards.at(0).Num, 30) << "it is won, wherever it is";
    // A reward that does not fit is not split. There is room for 20 of the 30 diamonds, but all 30
    // go to the box and the balance stays at 100.
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 100);
    EXPECT_EQ(GetUser().Stocks().at(Ticket), 1);
    // Summed by item, so the test does not depend on how many presents the rewards are spread over
    // or in which order they arrive.
    std::map<int, int> presents;
    for (const auto& [id, present] : Run(IPresentService{client}.GetAllPresentsAsync()).Presents)
        presents[present.Reward.Id] += present.Reward.Num;
    EXPECT_EQ(presents, (std::map<int, int>{{Diamond, 30}, {Ticket, 10}}));
}

TEST_F(LiveTest, AnAchievementIsRewardedOnce) {
    CreateUser();
    // No voltage is spent, so the tickets come from achievements alone. The first play adds 10 to
    // the one ticket of a new player, the same play again adds nothing, and the two charts
    // together add 100.
    for (auto [charts, tickets] :
         {std::pair<std::vector<int>, int>{{EasyChart}, 11}, {{EasyChart}, 11}, {{Chart, EasyChart}, 111}}) {
        auto started = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = charts, .DeckId = 1}));
        Run(ILiveService{client}.FinishAsync({.PlayIdx = started.PlayIdx, .ScoreData = {.Hp = 1}}));
        EXPECT_EQ(GetUser().Stocks().at(Ticket), tickets);
    }
}

TEST_F(LiveTest, ALostLiveGrantsNothing) {
    CreateUser();
    const LiveStartRequest request{.ChartIds = {Chart}, .VoltageUseCount = 3, .DeckId = 1};
    auto started = Run(ILiveService{client}.StartSoloLiveAsync(request));
    // Hp is left out and therefore zero, which makes the live a lost one in spite of its score.
    auto result = Run(ILiveService{client}.FinishAsync({.PlayIdx = started.PlayIdx, .ScoreData = {.Score = 5}}));
    EXPECT_TRUE(result.Rewards.empty());
    EXPECT_TRUE(GetUser().ChartClearInfos.empty());
}

TEST_F(LiveTest, TheRequirementsOfALiveAreChecked) {
    CreateUser();
    // Gives the status as a number, where 0 means that the live was started.
    auto start = [&](LiveStartRequest request) { return StatusOf(ILiveService{client}.StartSoloLiveAsync(request)); };
    // One more than the 10 voltage of a new player.
    EXPECT_EQ(start({.ChartIds = {Chart}, .VoltageUseCount = 11, .DeckId = 1}), int(ApiStatusCode::ValueNotEnough));
    EXPECT_EQ(start({.ChartIds = {Chart}, .VoltageUseCount = -1, .DeckId = 1}),
              int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(start({.ChartIds = {Chart}, .DeckId = 99}), int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(start({.ChartIds = {VanticChart}, .DeckId = 1}), int(ApiStatusCode::VanticDifficultyNotUnlocked));

    Run(ILiveService{client}.UnlockVanticDifficultyAsync(VanticChart));
    // Unlocking is not repeatable: the second call is refused instead of passing silently.
    EXPECT_EQ(RefusalOf(ILiveService{client}.UnlockVanticDifficultyAsync(VanticChart)),
              ApiStatusCode::ConditionNotSatisfied)
        << "it is open";
    EXPECT_EQ(start({.ChartIds = {VanticChart}, .DeckId = 1}), 0);

    // Items step in where the voltage does not last.
    EXPECT_FALSE(Run(IUserService{client}.CanSatisfyVoltageForLiveStartAsync(20, false)));
    Run(IUserService{client}.ProcessAutoStaminaRecoverySettingsAsync(true));
    EXPECT_TRUE(Run(IUserService{client}.CanSatisfyVoltageForLiveStartAsync(20, false)));
    EXPECT_EQ(start({.ChartIds = {Chart}, .VoltageUseCount = 20, .DeckId = 1}), 0);
    // The player's 10 voltage covers half of the 20, so the start itself used up items for the
    // rest. The client's latest state shows one Drink left.
    EXPECT_EQ(client->latest.Stocks, (OrderedMap<int, int>{{Drink, 1}}));
}

TEST_F(LiveTest, OnlyRealChartsCountAndEachOnce) {
    CreateUser();
    // Only builds the call, so that each line below can choose between expecting a refusal and
    // running it.
    auto start = [&](std::vector<int> charts) {
        return ILiveService{client}.StartSoloLiveAsync({.ChartIds = charts, .DeckId = 1});
    };
    EXPECT_EQ(RefusalOf(start({4711})), ApiStatusCode::ConditionNotSatisfied);
    // In parentheses this is a list of fifty times the same chart, not a list of two numbers.
    EXPECT_EQ(RefusalOf(start(std::vector(50, Chart))), ApiStatusCode::ConditionNotSatisfied);
    // A few repeats are accepted, but three times the same chart in one live must raise its clear
    // count by 1, not by 3.
    const int64_t play = Run(start({Chart, EasyChart, Chart, Chart})).PlayIdx;
    EXPECT_EQ(Run(ILiveService{client}.FinishAsync({.PlayIdx = play, .ScoreData = {.Hp = 1}}))
                  .ClearInfos.at(Chart)
                  ->ClearCount,
              1);
}

TEST_F(LiveTest, RecordsAreMeasuredAgainstTheNotesOfTheChart) {
    Fill<ChartNoteCountMaster>(R"([{"ChartId": 1100014, "ManualNoteCount": 100, "SimpleNoteCount": 50}])");
    const struct {
        int perfects;
        bool isSimpleMode;
        int technicalScore;
        // One perfect of 100 notes gives 1,000,000 / 100 = 10,000. In simple mode 50 perfects are
        // all notes and earn the best rank, but only half of the technical score.
        ClearRank rank;
    } cases[] = {{1, false, 10'000, ClearRank::Normal},
                 {50, true, 500'000, ClearRank::PerfectFullCombo},
                 {100, false, 1'000'000, ClearRank::PerfectFullCombo}};
    for (auto& play : cases) {
        // A new player for each case, so that no record is left from the case before.
        CreateUser();
        const int64_t index = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
        const LiveFinishRequest finish{.PlayIdx = index,
                                       .ScoreData = {.Hp = 1, .MaxCombo = play.perfects, .PerfectCount = play.perfects},
                                       .IsSimpleMode = play.isSimpleMode};
        const auto record = Run(ILiveService{client}.FinishAsync(finish)).ClearInfos.at(Chart);
        EXPECT_EQ(record->TechnicalScore, play.technicalScore);
        EXPECT_EQ(record->ClearRank, play.rank) << play.perfects;
    }
}

TEST_F(LiveTest, AResultThatNoPlayCanHaveIsRefused) {
    Fill<ChartNoteCountMaster>(R"([{"ChartId": 1100014, "ManualNoteCount": 100, "SimpleNoteCount": 50}])");
    CreateUser();
    // All cases below finish this one play. A refused result does not end it, so the accepted one
    // has to come last.
    const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
    const auto finish = [&](ScoreData score) {
        // Each case is a cleared live, whatever score it passes.
        score.Hp = 1;
        return StatusOf(ILiveService{client}.FinishAsync({.PlayIdx = play, .ScoreData = score}));
    };
    const int refused = int(ApiStatusCode::ConditionNotSatisfied);
    // 90 + 11 = 101 notes, one more than the chart has.
    EXPECT_EQ(finish({.PerfectCount = 90, .GreatCount = 11}), refused) << "too many notes";
    // A combo of 91 cannot come from 90 notes.
    EXPECT_EQ(finish({.MaxCombo = 91, .PerfectCount = 90}), refused);
    EXPECT_EQ(finish({.Score = INT_MAX, .MaxCombo = 100, .PerfectCount = 100}), refused);
    EXPECT_EQ(finish({.Score = 1'000'000}), refused) << "without a note";
    EXPECT_EQ(finish({.Score = 5'000'000, .MaxCombo = 100, .PerfectCount = 100}), 0) << "the best decks are strong";
}

TEST_F(LiveTest, AssistedNotesScoreWithoutBeingJudged) {
    constexpr int FullAuto = 14;
    Fill<ChartNoteCountMaster>(R"([{"ChartId": 1100014, "ManualNoteCount": 100, "SimpleNoteCount": 50}])");
    CreateUser();
    const LiveStartRequest start{.ChartIds = {Chart}, .DeckId = 1, .AssistStatus = FullAuto};
    const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync(start)).PlayIdx;
    // The same score without a single judged note is refused for a normal play. It passes here
    // because the assist status was given when the live started.
    const LiveFinishRequest finish{.PlayIdx = play, .ScoreData = {.Hp = 1000, .Score = 1'000'000}};
    EXPECT_EQ(StatusOf(ILiveService{client}.FinishAsync(finish)), 0);
}

TEST_F(LiveTest, NoSongIsPlayedBeforeItsRelease) {
    constexpr int Song = 110001;
    Fill<ChartMaster>(R"([{"Id": 1100014, "MusicPrimaryKey": 110001, "Difficulty": "Expert"}])");
    CreateUser();
    // The dates are ticks, kept as text because they are pasted into the JSON below. An empty
    // ApiStatusCode stands for a start that is not refused.
    for (const auto& [release, status] :
         {std::pair("3155378975999999999", ApiStatusCode::TermsNotValid), {"0", ApiStatusCode()}}) {
        // Fills the song anew for each case, so the same player meets it first unreleased and then
        // released. Doubled braces come out of Format as single ones.
        Fill<MusicMaster>(Format(R"([{{"Id": {0}, "StartDate": {1}}}])", Song, release));
        EXPECT_EQ(RefusalOf(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})), status);
    }
}

TEST_F(LiveTest, TheAverageBestScoreIsThatOfChartsPlayedAlone) {
    CreateUser();
    for (const auto& [charts, score] :
         {std::pair<std::vector<int>, int>{{Chart}, 90'000}, {{Chart, EasyChart}, 200'000}}) {
        const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = charts, .DeckId = 1})).PlayIdx;
        Run(ILiveService{client}.FinishAsync({.PlayIdx = play, .ScoreData = {.Hp = 1, .Score = score}}));
    }
    // The 200,000 of the two charts played together must leave the average at the 90,000 of the
    // chart played alone.
    EXPECT_EQ(Run(ILiveService{client}.GetHighScoreData(1)).first.AverageHighScore, 90'000);
}

} // namespace
