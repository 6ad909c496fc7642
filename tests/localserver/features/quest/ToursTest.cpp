/*
 * Plays blocks of the sample's tours and checks progress, the plays left in a day, drawn songs and
 * bought plays. A play is started, the clock may move, and then it is finished with a result that
 * earns progress or is refused. The day of the start decides which day's plays it uses. The tests
 * read the outcome back from the status, which depends on the clock.
 */
#include "shared/masters/ChartMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/services/IQuestService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

// Ids of tours in the sample. The number of a block begins with that of its tour: 101 to 106
// belong to Coast, 201 to Night.
constexpr int Coast = 1, Night = 2, Permit = 3;

class ToursTest : public SampleServerTest {
  protected:
    ToursTest() { CreateUser(); }

    IQuestService Service() { return {client}; }
    // Asks the server each time, because plays and progress change with the clock. The id has to
    // be that of a listed tour.
    QuestMapStatus Status(int mapId) {
        const auto all = Run(Service().GetStatusAsync());
        return *std::ranges::find(all, mapId, &QuestMapStatus::Id);
    }
    /// Plays a block without a miss. The chart and the deck are those that the player chose, or 0.
    int Play(int blockId, int chartId = 0, int deckId = 0, TimeSpan duration = {}) {
        LiveFinishRequest result;
        // The clock moves between start and finish, so a duration can carry the play into the next
        // day or past the end of a tour.
        result.PlayIdx = Run(Service().StartAsync(blockId, false, 0));
        server->GetClock().Advance(duration);
        result.ScoreData.Hp = 100;
        // The combo has to agree with the notes that were hit, or the finish is refused.
        result.ScoreData.MaxCombo = result.ScoreData.PerfectCount = 40;
        result.ScoreData.Score = 1000000;
        return StatusOf(Service().FinishAsync(result, chartId, deckId));
    }
};

TEST_F(ToursTest, BlocksAreClearedInTheirOrder) {
    // 102 stays closed until 101 has been cleared.
    EXPECT_NE(StatusOf(Service().StartAsync(102, false, 0)), 0);
    EXPECT_EQ(Play(101), 0);
    EXPECT_EQ(Status(Coast).ClearedOrder, 1);
    EXPECT_EQ(Status(Coast).PlayableCount, 5);
    // A cleared block can be played again, which takes a play but brings no progress. Four of the
    // six plays are then left, just enough for 102 to 105.
    EXPECT_EQ(Play(101), 0);
    EXPECT_EQ(Status(Coast).ClearedOrder, 1) << "once";
    for (int block = 102; block <= 105; ++block)
        EXPECT_EQ(Play(block), 0);
    EXPECT_NE(StatusOf(Service().StartAsync(106, false, 0)), 0) << "no play is left today";
    server->GetClock().Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(Play(106), 0);
    EXPECT_TRUE(GetUser().Musics().contains(550001));
}

TEST_F(ToursTest, ProgressOfATourStaysVisibleWhenItHasEnded) {
    constexpr int Surprise = 4;
    const auto map = QuestMapMaster::Get(Surprise);
    // The play begins five minutes before the end of the tour and is finished five minutes after
    // it.
    server->GetClock().Set(map->EndDate.AddMinutes(-5));
    EXPECT_EQ(Play(401, 0, 0, TimeSpan::FromMinutes(10)), 0);
    EXPECT_EQ(Status(Surprise).ClearedOrder, 1);
    EXPECT_EQ(client->latest.Notifications->at(NotificationType::Quest), 3) << "those that are open";
    EXPECT_EQ(RefusalOf(Service().StartAsync(402, false, 0)), ApiStatusCode::TermsNotValid);
}

TEST_F(ToursTest, APlayBelongsToTheDayOnWhichItBegan) {
    // The finish falls on the next day, which still has its six plays.
    EXPECT_EQ(Play(101, 0, 0, TimeSpan::FromDays(1)), 0);
    EXPECT_EQ(Status(Coast).PlayableCount, 6);
    EXPECT_EQ(Status(Coast).ClearedOrder, 1);
}

TEST_F(ToursTest, TheBadgeCountsWhatCanBePlayedAndIsNotCleared) {
    const auto getBadge = [&] {
        // The badge comes along with the answer to a call, so the status is read first. Reading it
        // must not clear the badge.
        Run(Service().GetStatusAsync());
        return client->latest.Notifications->at(NotificationType::Quest);
    };
    EXPECT_EQ(getBadge(), 3);
    // Playing one block again and again uses up the six plays of Coast, which takes one tour off
    // the badge.
    for (int i = 0; i < 6; ++i)
        EXPECT_EQ(Play(101), 0);
    EXPECT_EQ(getBadge(), 2) << "no play is left today";
}

TEST_F(ToursTest, AMissionThatWasNotMetCostsNothing) {
    LiveFinishRequest result;
    // One play is finished twice: first without any HP, then with a combo but no note. Neither
    // attempt may take a play or bring progress.
    result.PlayIdx = Run(Service().StartAsync(101, false, 0));
    EXPECT_GT(result.PlayIdx, 0);
    EXPECT_NE(StatusOf(Service().FinishAsync(result, 0, 0)), 0);
    result.ScoreData.Hp = 100;
    result.ScoreData.MaxCombo = 1;
    EXPECT_NE(StatusOf(Service().FinishAsync(result, 0, 0)), 0) << "a combo without a note";
    EXPECT_EQ(Status(Coast).PlayableCount, 6);
    EXPECT_EQ(Status(Coast).ClearedOrder, 0);
}

TEST_F(ToursTest, DrawnSongsStayUntilTheTourBeginsAnew) {
    const auto drawn = Run(Service().GetTourRandomMusicAsync());
    EXPECT_EQ(drawn.RandomMusicQuestData.size(), 1u);
    const auto& charts = drawn.RandomMusicQuestData.at(Night);
    ASSERT_EQ(charts.size(), 4u);
    for (const auto& [block, chart] : charts)
        EXPECT_EQ(ChartMaster::Get(chart)->Music()->UnitId, 2);
    EXPECT_FALSE(drawn.MusicResetFlag);
    EXPECT_EQ(Run(Service().GetTourRandomMusicAsync()).RandomMusicQuestData.at(Night), charts);

    const int deckId = GetUser().MainDeckId;
    // The id of a chart without its last digit is that of its song: 1100011 / 10 = 110001. So the
    // other chart belongs to a song that was not drawn for this block.
    const int other = charts.at(201) / 10 == 110001 ? 1100061 : 1100011;
    EXPECT_NE(Play(201, other, deckId), 0) << "another song";
    EXPECT_EQ(Play(201, charts.at(201), deckId), 0);
    EXPECT_EQ(Status(Night).ClearedOrder, 1);
    // Night begins anew on the next day, and the cleared block no longer counts.
    server->GetClock().Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(Status(Night).ClearedOrder, 0);
}

TEST_F(ToursTest, AnotherPlayCanBeBoughtWhenNoneIsLeft) {
    const int deckId = GetUser().MainDeckId;
    // Refused while plays are left. The same holds at the end, where the bought one is still
    // unused.
    EXPECT_EQ(RefusalOf(Service().RecoveryAsync(Night)), ApiStatusCode::LimitExceed);
    // One draw serves for the four plays, because the songs stay for the day.
    const int chart = Run(Service().GetTourRandomMusicAsync()).RandomMusicQuestData.at(Night).at(201);
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(Play(201, chart, deckId), 0);
    EXPECT_EQ(Status(Night).PlayableCount, 0);
    const int held = GetUser().Stocks()[1];
    EXPECT_EQ(Run(Service().RecoveryAsync(Night)).at(1), held - 50);
    EXPECT_EQ(Status(Night).PlayableCount, 1);
    EXPECT_EQ(RefusalOf(Service().RecoveryAsync(Night)), ApiStatusCode::LimitExceed);
}

TEST_F(ToursTest, ABoughtPlayStaysUntilItIsUsed) {
    const int deckId = GetUser().MainDeckId;
    const auto play = [&](TimeSpan duration = {}) {
        // Songs are drawn anew when the tour begins anew, so the chart is looked up before each
        // play.
        const int chart = Run(Service().GetTourRandomMusicAsync()).RandomMusicQuestData.at(Night).at(201);
        EXPECT_EQ(Play(201, chart, deckId, duration), 0);
    };
    const auto playAll = [&] {
        int count = 0;
        // PlayableCount shows the day's own plays while there are any, and the bought one only
        // after them. The loop therefore counts both.
        for (; Status(Night).PlayableCount > 0; ++count)
            play();
        return count;
    };
    EXPECT_EQ(playAll(), 4);
    Run(Service().RecoveryAsync(Night));
    server->GetClock().Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(Status(Night).ClearedOrder, 0);
    play();
    EXPECT_EQ(Status(Night).PlayableCount, 3) << "of the day's own, which come first";
    server->GetClock().Advance(TimeSpan::FromDays(1));
    // What was left of the day before is gone, but the bought play is not: 4 + 1 = 5.
    EXPECT_EQ(playAll(), 5);

    Run(Service().RecoveryAsync(Night));
    // The bought play belongs to the day on which the song began, so the next day has only its own
    // four.
    play(TimeSpan::FromDays(1));
    EXPECT_EQ(playAll(), 4) << "it was used when the song began";
}

TEST_F(ToursTest, TheWeeklyTourOpensThreeBlocksADay) {
    const auto map = QuestMapMaster::Get(Permit);
    const DateTime monday = map->GetNextResetDate(server->GetClock().Now());
    // Three blocks are open on the day of the reset, and 3 * 3 = 9 two days later.
    EXPECT_EQ(map->GetPlayableOrder(monday), 3);
    EXPECT_EQ(map->GetPlayableOrder(monday + TimeSpan::FromDays(2)), 9);
}

} // namespace
