/*
 * Plays lives, buys attempts and casts votes through the client services, then checks the stock,
 * attempts, rankings and home notices that come back. The fixture writes its own server files and
 * master data, so the numbers that the tests expect follow from its constructor. The clock is set
 * by hand: moving it forward is what starts a new day, closes a theme or ends a month.
 */
#include "engine/storage/Files.h"
#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IVadozaderService.h"
#include "tests/localserver/ServerTest.h"
#include "tests/shared/Dates.h"

using namespace LocalServer;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class FanActivityTest : public ServerTest {
  protected:
    static constexpr int Vote = 1001, VoteForOne = 1002, OldVote = 1003, Boost = 1101;

    FanActivityTest() {
        // An attempt brings two Vote tickets for each unit of voltage, so voltage 3 brings 6.
        engine::WriteFileSafely(content / "server/FanActivity.json",
                                R"({"Attempt": [{"Category": "Stock", "Id": 1001, "Num": 2}]})");
        engine::WriteFileSafely(content / "server/Roster.json", R"({"Players": [{"Name": "Wren"}, {"Name": "Pim"}]})");
        Fill<StockMaster>(WithTicks(R"([
            {"Id": 1, "Category": "Diamond"}, {"Id": 2, "Category": "Diamond"}, {"Id": 501}, {"Id": 601},
            {"Id": 1001, "Category": "TesselTicket", "EndDate": "2100-01-01"},
            {"Id": 1002, "Category": "TesselTicket", "EndDate": "2100-01-01", "BuffCharacterId": 1},
            {"Id": 1003, "Category": "TesselTicket", "EndDate": "2026-01-01"},
            {"Id": 1101, "Category": "TicketBoost", "RecoveryAmount": 10}])"));
        Fill<VadozaderFreePlayCountMaster>(
            WithTicks(R"([{"Id": 1, "MaxPlayCount": 1, "StartDate": "2026-01-01", "EndDate": "2100-01-01"}])"));
        Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8},
            {"Type": "AutoLoopLiveRecoveryItemIds"}, {"Type": "AutoLoopLiveMaxCountNormal", "Value": 9},
            {"Type": "VadozaderAvailableCharacterIds", "IntValues": [1, 2]},
            {"Type": "VadozaderThemeRankingVisibleTopPlayerCount", "Value": 1},
            {"Type": "VadozaderPlayCountRecoveryCost", "Value": 50}])");
        // The vote test visits four stages of this theme: open until 20 May, being counted until
        // 22 May, results until 25 May, and then over. Character 2 is its one candidate.
        Fill<VadozaderThemeMaster>(WithTicks(R"([{"Id": 7, "ThemeCharacters": [2], "GimmickTypes": [1],
            "StartDate": "2030-05-01", "ReceptionCloseDate": "2030-05-20", "ResultAnnouncementDate": "2030-05-22",
            "EndDate": "2030-05-25"}])"));
        // The time is set before the account exists, so that the player is created on 10 May 2030,
        // within the theme.
        SetTime(DateTime(2030, 5, 10, 12));
        CreateUser();
        Own({{StockMaster::MasterPaidDiamondId, 120}, {Vote, 20}, {VoteForOne, 20}, {OldVote, 20}, {Boost, 2}});
    }

    void SetTime(DateTime now) { server->GetClock().Set(now); }
    void Own(const OrderedMap<int, int>& stocks) {
        server->EditPlayer(1, [&](auto& player) {
            for (auto& [id, amount] : stocks)
                player.data.Stocks()[id] = amount;
        });
    }
    int Count(int stockId) { return GetUser().Stocks()[stockId]; }
    VadozaderPlayCountData Attempts() { return *Run(IVadozaderService{client}.GetAvailablePlayCountAsync()); }
    ApiStatusCode Buy(int count) { return RefusalOf(IVadozaderService{client}.PurchasePlayCountAsync({count})); }
    ApiStatusCode UseBoost() { return RefusalOf(IVadozaderService{client}.ApplyBoostAsync({Boost})); }

    /// Plays a song, and returns how many tickets it brought.
    int Play(int voltage, bool spendsPaidAttempt = false) {
        // The stock is read before and after, so the return value covers what the start and the
        // finish did together. The answer to the finish stays in result until the next Play.
        const int before = Count(Vote);
        const auto started = Run(
            ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart},
                                                     .VoltageUseCount = voltage,
                                                     .DeckId = 1,
                                                     .VadozaderData = VadozaderStartData{true, spendsPaidAttempt}}));
        result = Run(ILiveService{client}.FinishAsync({.PlayIdx = started.PlayIdx, .ScoreData = {.Hp = 1}}));
        return Count(Vote) - before;
    }

    ApiStatusCode VoteFor(int characterId, OrderedMap<int, int> tickets) {
        return RefusalOf(IVadozaderService{client}.SupporterVoteAsync({characterId, std::move(tickets)}));
    }
    ApiStatusCode VoteInTheme(int characterId, int count) {
        return RefusalOf(IVadozaderService{client}.ThemeVoteAsync({7, characterId, {{Vote, count}}}));
    }
    VadozaderCurrentSupporterRankingResponse Ranking(int characterId) {
        return Run(IVadozaderService{client}.GetCurrentSupporterRankingAsync(characterId));
    }
    VadozaderHomeData VisitHome() { return *Run(IHomeService{client}.GetHomeDataAsync({})).VadozaderHomeData; }

    LiveResult result;
    // The zero status, which RefusalOf gives for a call that went through, so accepted and refused
    // calls are compared in the same way.
    static constexpr ApiStatusCode Accepted{};
};

// With 120 diamonds and a price of 50, three attempts for 150 are too many, while two for 100
// leave 20. The free attempt goes first, and a paid one needs consent, from the start request or
// from the automatic setting.
TEST_F(FanActivityTest, APaidAttemptIsSpentOnlyWhenTheStartSaysSo) {
    EXPECT_EQ(Buy(3), ApiStatusCode::ValueNotEnough);
    EXPECT_EQ(Buy(0), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(Buy(2), Accepted);
    EXPECT_EQ(Count(StockMaster::MasterPaidDiamondId), 20);

    EXPECT_EQ(Play(0, true), 0);
    EXPECT_EQ(Attempts().RemainingFreePlayCount, 1) << "a live without voltage brings no tickets";
    EXPECT_EQ(Play(3, true), 6);
    EXPECT_EQ(Attempts().RemainingPaidPlayCount, 2) << "free attempts come first";
    EXPECT_EQ(Play(1), 0);
    EXPECT_EQ(Play(1, true), 2);
    EXPECT_EQ(Attempts().RemainingPaidPlayCount, 1);
    Run(IVadozaderService{client}.SetAutoUsePlayCountAsync(true));
    // The automatic setting now stands in for the consent and spends the last paid attempt, which
    // is why the next live brings nothing even though it agrees to pay.
    EXPECT_EQ(Play(1), 2);
    EXPECT_EQ(Play(1, true), 0);

    // 8:00 on the next day already belongs to a new day, which brings the free attempt back.
    SetTime(DateTime(2030, 5, 11, 8));
    EXPECT_EQ(Attempts().RemainingFreePlayCount, 1);
}

TEST_F(FanActivityTest, AnAnswerCountsForTheFirstLiveOfASeries) {
    Buy(2);
    // Uses up the free attempt, so that the series has to take from the two paid ones.
    Play(1);
    AutoLoopLiveInitialStartRequest request;
    static_cast<LiveStartRequest&>(request) = {
        .ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1, .VadozaderData = VadozaderStartData{true, true}};
    request.LoopNum = 3;
    int64_t playIdx = Run(IAutoLoopLiveService{client}.InitialStartAsync(request)).PlayIdx;
    // The first start has taken the paid count from 2 to 1. Two rounds of finish and start bring
    // the second and third live, and neither takes another attempt.
    for (int attempts : {1, 1}) {
        EXPECT_EQ(Attempts().RemainingPaidPlayCount, attempts);
        AutoLoopLiveFinishRequest finish;
        finish.PlayIdx = playIdx;
        finish.ScoreData.Hp = 1;
        Run(IAutoLoopLiveService{client}.FinishAsync(finish));
        playIdx = Run(IAutoLoopLiveService{client}.StartAsync({.ChartIds = {Chart}})).PlayIdx;
    }
    EXPECT_EQ(Attempts().RemainingPaidPlayCount, 1);
}

TEST_F(FanActivityTest, ALiveWhoseVoltageComesBackReturnsItsAttempt) {
    Buy(1);
    AutoLoopLiveInitialStartRequest request;
    static_cast<LiveStartRequest&>(request) = {
        .ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1, .VadozaderData = VadozaderStartData{true, true}};
    request.LoopNum = 2;
    // The first round begins with one free and one paid attempt: the start leaves 1 in sum, and
    // the break gives the free one back. The second round has just the paid one: the start leaves
    // 0, and the break restores that kind and not the free one.
    for (const int free : {1, 0}) {
        Run(IAutoLoopLiveService{client}.InitialStartAsync(request));
        EXPECT_EQ(Attempts().RemainingFreePlayCount + Attempts().RemainingPaidPlayCount, free);
        Run(IAutoLoopLiveService{client}.BreakAsync());
        EXPECT_EQ(Attempts().RemainingFreePlayCount, free);
        EXPECT_EQ(Attempts().RemainingPaidPlayCount, 1);
        if (free)
            Play(1); // the next one is the one that was bought
    }
}

TEST_F(FanActivityTest, ABoostDoublesTheTicketsOfLivesThatBeginDuringIt) {
    EXPECT_EQ(UseBoost(), Accepted);
    // A second boost while one is running is refused without being spent, so one of the two
    // remains.
    EXPECT_EQ(UseBoost(), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(Count(Boost), 1);
    // Voltage 2 gives 2 x 2 tickets, doubled to 8. The reward entry holds the doubled number too.
    EXPECT_EQ(Play(2), 8);
    EXPECT_TRUE(result.IsVadozaderBoostApplied);
    EXPECT_EQ(result.Rewards.back().Num, 8);
    SetTime(DateTime(2030, 5, 11, 12));
    EXPECT_EQ(Play(1), 2);
    EXPECT_FALSE(result.IsVadozaderBoostApplied);
}

TEST_F(FanActivityTest, AVoteCountsOnceAndInAThemeTwice) {
    EXPECT_EQ(VoteFor(2, {{VoteForOne, 1}}), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(VoteFor(1, {{OldVote, 1}}), ApiStatusCode::TermsNotValid);
    // The vote is paid for as a whole: the 20 Vote tickets are there, but 21 of the other kind are
    // not, so the Vote tickets stay as well.
    EXPECT_EQ(VoteFor(1, {{Vote, 20}, {VoteForOne, 21}}), ApiStatusCode::ValueNotEnough);
    EXPECT_EQ(VoteFor(3, {{Vote, 1}}), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(VoteInTheme(1, 1), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(Count(Vote), 20) << "a refused vote costs nothing";

    EXPECT_EQ(VoteFor(1, {{Vote, 3}, {VoteForOne, 2}}), Accepted);
    EXPECT_EQ(VoteInTheme(2, 4), Accepted);
    // Both kinds of ticket count one point each, 3 + 2. The 4 tickets of the theme vote also count
    // in the supporter ranking of character 2, where they are not doubled.
    EXPECT_EQ(Ranking(1).SelfPointData->Points, 5);
    EXPECT_EQ(Ranking(2).SelfPointData->Points, 4);
    const auto getTheme = [&] { return Run(IVadozaderService{client}.GetCurrentThemeRankingAsync(7)); };
    const int64_t points = getTheme().CharacterRankings.at(2).TotalPoints;
    VoteInTheme(2, 1);
    EXPECT_EQ(getTheme().CharacterRankings.at(2).TotalPoints, points + 2);

    SetTime(DateTime(2030, 5, 21));
    EXPECT_EQ(VoteInTheme(2, 1), ApiStatusCode::TermsNotValid);
    EXPECT_THAT(getTheme().CharacterRankings, IsEmpty()) << "being counted";
    SetTime(DateTime(2030, 5, 23));
    EXPECT_EQ(getTheme().CharacterRankings.size(), 1u);
    SetTime(DateTime(2030, 5, 26));
    EXPECT_EQ(RefusalOf(IVadozaderService{client}.GetCurrentThemeRankingAsync(7)), ApiStatusCode::TermsNotValid);
    EXPECT_EQ(Run(IVadozaderService{client}.GetThemeTopCharactersArchiveAsync()).ThemeTopRankings.size(), 1u);
}

TEST_F(FanActivityTest, AMonthIsCountedOnTheFirstDayOfTheNext) {
    Own({{Vote, 5000}});
    VoteFor(1, {{Vote, 5000}});
    const auto getLast = [&] { return Run(IVadozaderService{client}.GetLastMonthSupporterRankingAsync(1)); };
    SetTime(DateTime(2030, 6, 1, 12));
    // On the first day of June the result of May is not there yet, while the player's points
    // already start from nothing.
    EXPECT_FALSE(getLast().RankingData);
    EXPECT_FALSE(Ranking(1).SelfPointData);
    SetTime(DateTime(2030, 6, 2, 12));
    EXPECT_EQ(getLast().SelfPointData->Rank, 1);
    EXPECT_EQ(Ranking(1).LastMonthTopPlayer->Id, 1);
    const auto leaders = Run(IVadozaderService{client}.GetTopSupporterArchiveAsync(1)).TopSupporterUsers;
    EXPECT_EQ(leaders.at(0).SeasonDateTime, DateTime(2030, 5, 1));
    EXPECT_EQ(leaders.at(0).Points, 5000);
}

TEST_F(FanActivityTest, HomeSaysTheNextDayWhoseLeadWasWonOrLost) {
    Own({{Vote, 5000}});
    VisitHome();
    VoteFor(2, {{Vote, 5000}});
    // The lead shows in the home data at once, but its notice waits for the next day and is gone
    // the day after.
    EXPECT_THAT(VisitHome().FirstPlaceNoticeCharacters, IsEmpty());
    EXPECT_EQ(VisitHome().SelfTopCharacterSupporterUser->Profile->Id, 1);
    SetTime(DateTime(2030, 5, 11, 12));
    EXPECT_THAT(VisitHome().FirstPlaceNoticeCharacters, ElementsAre(2));
    SetTime(DateTime(2030, 5, 12, 12));
    EXPECT_THAT(VisitHome().FirstPlaceNoticeCharacters, IsEmpty());
    // May is over and the player has cast no votes in June, so the lead is reported as taken.
    SetTime(DateTime(2030, 6, 2, 12));
    EXPECT_THAT(VisitHome().FirstPlaceTakenNoticeCharacters, ElementsAre(2));
}

} // namespace
