/*
 * Championship play is tested from the choice of a league to the ranking and the special stage.
 * `Play` starts a set list and finishes it with a result built from its real note count, so a test
 * only states how many notes were missed. League, scores and play counts live on the server, which
 * the tests query after each step. A league must be chosen before its set lists can be listed or
 * played.
 */
#include "shared/masters/ChampionshipSetlistMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/IChampionshipService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int Cup = 1, Special = 2, Dinghy = 101, Schooner = 102, Flagship = 201;

class ChampionshipsTest : public SampleServerTest {
  protected:
    ChampionshipsTest() {
        CreateUser();
        userId = GetUser().Profile->Id;
    }

    // A new service is made from the current `client` on each call, so replacing `client` switches
    // the player for all helpers.
    IChampionshipService Service() { return {client}; }
    static int CountNotes(int setlistId) {
        return LiveCalculator::GetTotalNoteCount(
            GetPlayedCharts(ChampionshipSetlistMaster::Get(setlistId)->GetCharts()), false);
    }
    /// Plays a set list without a mistake, except for these notes.
    int Play(int setlistId, int misses = 0) {
        LiveFinishRequest result;
        result.PlayIdx = Run(Service().StartAsync(setlistId)).first;
        // Perfect notes and misses always add up to the note count. With -1 misses the sum still
        // fits, so the server has to notice the negative count itself.
        result.ScoreData.PerfectCount = CountNotes(setlistId) - misses;
        result.ScoreData.MissCount = misses;
        return StatusOf(Service().FinishAsync(result));
    }

    int64_t userId = 0;
};

TEST_F(ChampionshipsTest, ALeagueIsChosenOnce) {
    EXPECT_NE(StatusOf(Service().GetSetlistStatusesAsync(Dinghy)), 0);
    EXPECT_NE(StatusOf(Service().SelectLeagueAsync(Flagship)), 0) << "the special stage";
    EXPECT_EQ(StatusOf(Service().SelectLeagueAsync(Dinghy)), 0);
    EXPECT_NE(StatusOf(Service().SelectLeagueAsync(Schooner)), 0);
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Cup)).LeagueId, Dinghy);
    EXPECT_NE(StatusOf(Service().StartAsync(1021)), 0) << "a set list of another league";
}

TEST_F(ChampionshipsTest, TheBestAccuracyOfEachSetListCounts) {
    Run(Service().SelectLeagueAsync(Dinghy));
    // Rank -1 stands for a player without a result.
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Cup)).Rank, -1);
    const int notes = CountNotes(1011);
    // The best of the three results comes second, so neither the first nor the latest may be the
    // one that counts.
    EXPECT_EQ(Play(1011, notes / 2), 0);
    EXPECT_EQ(Play(1011), 0);
    EXPECT_EQ(Play(1011, 1), 0);
    EXPECT_EQ(Run(Service().GetSetlistStatusesAsync(Dinghy)).front().EvaluationCounts,
              std::vector({0, notes, 0, 0, 0, 0}));
    // Three plays use up the day for this set list, but the other one is still open.
    EXPECT_EQ(RefusalOf(Service().StartAsync(1011)), ApiStatusCode::DailyLimitExceed);
    EXPECT_EQ(Play(1012), 0);

    const auto status = Run(Service().GetStatusWithRankAsync(Cup));
    // Each of the two set lists played without a miss gives 1,000,000.
    EXPECT_EQ(status.Score, 2'000'000);
    const auto ranking = Run(Service().GetRankingAsync(Cup)).at(Dinghy);
    ASSERT_GE(status.Rank, 1);
    // Ranks start at 1 and the list at 0.
    EXPECT_EQ(ranking.at(size_t(status.Rank) - 1), std::pair(status.Score, status.UpdatedDateTime));

    server->GetClock().Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(Run(Service().GetSetlistStatusesAsync(Dinghy)).front().TodayPlayCount, 0);
}

TEST_F(ChampionshipsTest, AnImpossibleResultIsRefused) {
    Run(Service().SelectLeagueAsync(Dinghy));
    EXPECT_NE(Play(1011, -1), 0);
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Cup)).Score, 0);
}

TEST_F(ChampionshipsTest, TheSpecialStageOpensToThoseWhoHavePlayedEverySetList) {
    Run(Service().SelectLeagueAsync(Dinghy));
    EXPECT_EQ(Play(1011), 0);
    // One of the league's two set lists is still unplayed.
    EXPECT_FALSE(Run(Service().CanEnterSpecialStage(Special, userId)));
    EXPECT_NE(StatusOf(Service().StartAsync(2011)), 0);
    EXPECT_EQ(Play(1012), 0);
    EXPECT_TRUE(Run(Service().CanEnterSpecialStage(Special, userId)));
    // The special league is assigned without a call to `SelectLeagueAsync`.
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Special)).LeagueId, Flagship);
    EXPECT_EQ(Play(2011), 0);
}

TEST_F(ChampionshipsTest, TwoPlayersMeetInALeague) {
    const auto playBoth = [this](int misses) {
        Run(Service().SelectLeagueAsync(Dinghy));
        EXPECT_EQ(Play(1011, misses), 0);
        EXPECT_EQ(Play(1012, misses), 0);
        return Run(Service().GetStatusWithRankAsync(Cup));
    };
    const auto getRanking = [this] { return Run(Service().GetRankingAsync(Cup)).at(Dinghy); };
    const auto worse = playBoth(1);
    // The first player's connection is kept aside while a second player joins on a new one; it is
    // put back later to look at the ranking from the first player's side.
    const auto first = std::exchange(client, Connect());
    const std::string token = CreateUser().UserToken;
    const auto better = playBoth(0);
    const auto ranking = getRanking();
    client = first;
    EXPECT_EQ(getRanking(), ranking);
    EXPECT_EQ(ranking.at(size_t(better.Rank) - 1).first, better.Score);
    // The better result enters above the first player and pushes them down one place, until that
    // account is deleted.
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Cup)).Rank, worse.Rank + 1);
    Run(ILoginService{client}.DeleteUserAsync(token));
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Cup)).Rank, worse.Rank);
}

TEST_F(ChampionshipsTest, NothingIsPlayedAfterTheEnd) {
    Run(Service().SelectLeagueAsync(Dinghy));
    // After the end, set lists can be neither listed nor started, but the player's own status
    // stays readable.
    server->GetClock().Advance(TimeSpan::FromDays(43));
    EXPECT_EQ(RefusalOf(Service().GetSetlistStatusesAsync(Dinghy)), ApiStatusCode::TermsNotValid);
    EXPECT_EQ(RefusalOf(Service().StartAsync(1011)), ApiStatusCode::TermsNotValid);
    EXPECT_EQ(Run(Service().GetStatusWithRankAsync(Cup)).LeagueId, Dinghy);
}

} // namespace
