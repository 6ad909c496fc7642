/*
 * Visits the clubs of made-up players and of real accounts: likes, gifts, plays and guest book
 * entries. An entry needs the number of a play in that club, so the tests first start and finish a
 * live through PlayAt and then hand its number to the booth service. Player 1 is the account made
 * by the constructor, and tests with a second visitor switch the shared client.
 */
#include "localserver/game/OtherPlayers.h"
#include "shared/live/LiveCalculator.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/IDJBoothService.h"
#include "shared/services/IFriendService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IUserService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int64_t Visited = 100'000'003; // a made-up player

class ClubVisitsTest : public SampleServerTest {
  protected:
    ClubVisitsTest() {
        CreateUser();
        server->EditPlayer(1, [](Player& player) { player.data.Inventory.Stamps = {1}; });
    }
    IDJBoothService booths() { return IDJBoothService{client}; }
    IHomeService home() { return IHomeService{client}; }

    /// Plays songs of that club, and returns the number of the play.
    int64_t PlayAt(int64_t owner, int hp = 1000) {
        // With hp 0 the song counts as failed, but the play still gets a number. The title and the
        // score set here are looked for again in the guest book entry.
        LiveStartRequest start{.VoltageUseCount = 1, .DeckId = 1, .DJBoothData = DJBoothLiveData{owner, "Night set"}};
        start.ChartIds = {ChartMaster::First()->Id};
        const int64_t playIdx = Run(ILiveService{client}.StartSoloLiveAsync(start)).PlayIdx;
        LiveFinishRequest finish{.PlayIdx = playIdx};
        finish.ScoreData = {.Hp = hp, .Score = 4321, .MaxCombo = 12, .PerfectCount = 12};
        Run(ILiveService{client}.FinishAsync(finish));
        return playIdx;
    }
};

TEST_F(ClubVisitsTest, AClubCanBeLikedOnceADay) {
    EXPECT_EQ(Run(booths().GetUserClubAsync(1)).LikeAvailable, LikeAvailable::None) << "the own club";
    EXPECT_EQ(Run(booths().GetUserClubAsync(Visited)).LikeAvailable, LikeAvailable::Available);
    Run(home().SendLikeAsync(Visited, LikeCategory::DjBooth));
    EXPECT_EQ(Run(booths().GetUserClubAsync(Visited)).LikeAvailable, LikeAvailable::IsAlreadyLike);
    EXPECT_EQ(RefusalOf(home().SendLikeAsync(Visited, LikeCategory::DjBooth)), ApiStatusCode::LimitExceed);

    const LikeResponse likes = Run(home().GetAllLikesAsync());
    ASSERT_EQ(likes.Likes.size(), 1u);
    EXPECT_EQ(likes.Likes[0].TargetUser->Id, Visited);
    // The list holds likes that were sent too. This one went out, so it does not add to the
    // received count below.
    EXPECT_FALSE(likes.Likes[0].Received);
    EXPECT_EQ(likes.LikeReceivedCount, 0);

    // The limit is tied to the day, so the same club can be liked again once the server's clock
    // has moved on.
    server->GetClock().Advance(TimeSpan::FromDays(1));
    Run(home().SendLikeAsync(Visited, LikeCategory::DjBooth));
}

TEST_F(ClubVisitsTest, AClubOffersTheSongShopUnlessItsOwnerRefusesSongs) {
    // The list names what the owner refuses: with MusicPresent in it, the club of player 1 no
    // longer offers gifts. The club of the made-up player is not touched by it.
    Run(IUserService{client}.SetProfileConfigsAsync({ProfileAccessType::MusicPresent}));
    EXPECT_TRUE(Run(booths().GetUserClubAsync(Visited)).GiftingEnabled);
    // A second account is made, because it is a visitor who must see that the club of player 1
    // takes no songs.
    CreateUser();
    EXPECT_FALSE(Run(booths().GetUserClubAsync(1)).GiftingEnabled);
}

TEST_F(ClubVisitsTest, TheFirstEntryOfAPlayerJoinsThoseOfOthers) {
    // Not each made-up player has a public set list, so the search goes up from the first id until
    // a club with an active one is found.
    int64_t owner = Visited;
    while (std::ranges::none_of(Run(booths().GetUserClubAsync(owner)).Medleys, &DJBoothMedley::IsActive))
        ++owner;
    Run(booths().AddScoreLogAsync(PlayAt(owner), 1, "Hello"));
    // One entry is the player's own, so more than one means that others were there already.
    EXPECT_GT(Run(booths().GetScoreLogAsync(owner)).Logs.size(), 1u);
}

TEST_F(ClubVisitsTest, MadeUpPlayersReachWhatTheirChartsAllow) {
    size_t entries = 0;
    for (int64_t owner = Visited; owner < Visited + 20; ++owner)
        for (const DJBoothScoreLog& log : Run(booths().GetScoreLogAsync(owner)).Logs) {
            std::vector<ChartMaster::Row> charts;
            for (int id : log.ChartIds)
                charts.push_back(ChartMaster::Get(id));
            // The limits are worked out from the charts as they were played, not from the entry,
            // so an entry that claims too much is noticed.
            const auto played = GetPlayedCharts(charts);
            const int notes = LiveCalculator::GetTotalNoteCount(played, false);
            const ClearInfo& result = *log.ClearInfo;
            EXPECT_LE(result.MaxCombo, notes);
            // This holds both ways: a clear rank above Normal needs a combo over all notes, and
            // such a combo must not be shown as Normal. With 500 notes, a combo of 499 has to stay
            // at Normal or below.
            EXPECT_EQ(result.ClearRank > ClearRank::Normal, result.MaxCombo == notes);
            EXPECT_EQ(result.ScoreRank,
                      LiveCalculator::GetScoreRank(result.SoloScore, LiveCalculator::GetTargetScore(played)));
            ++entries;
        }
    // Without this the test would pass if none of the twenty clubs had an entry, as the loop would
    // check nothing.
    EXPECT_GT(entries, 0u);
}

TEST_F(ClubVisitsTest, NobodyPlaysInTheClubOfNobody) {
    const auto start = [&](int64_t owner, const std::string& title) {
        return RefusalOf(ILiveService{client}.StartSoloLiveAsync(
            {.ChartIds = {ChartMaster::First()->Id}, .DeckId = 1, .DJBoothData = DJBoothLiveData{owner, title}}));
    };
    EXPECT_EQ(start(4711, "Night set"), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(start(Visited, std::string(1000, 'x')), ApiStatusCode::ConditionNotSatisfied);
    // A known owner and a short title are accepted, so the refusals above are not caused by
    // playing in a club as such.
    PlayAt(Visited);
}

TEST_F(ClubVisitsTest, OnlyWhoHasPlayedThereWritesInAGuestBook) {
    // No live has been started yet, so there is no play with the number 1.
    EXPECT_NE(StatusOf(booths().AddScoreLogAsync(1, 0, "Hello")), 0);
    // Made-up guests may have written here already, so the entries are compared with this count
    // and not with zero.
    const auto count = Run(booths().GetScoreLogAsync(Visited)).Logs.size();
    const int64_t playIdx = PlayAt(Visited);
    Run(booths().AddScoreLogAsync(playIdx, 1, "Hello"));
    EXPECT_NE(StatusOf(booths().AddScoreLogAsync(playIdx, 1, "Again")), 0) << "once for each play";

    const auto logs = Run(booths().GetScoreLogAsync(Visited)).Logs;
    ASSERT_EQ(logs.size(), count + 1);
    // New entries are added at the end.
    const DJBoothScoreLog& log = logs.back();
    EXPECT_EQ(log.Comment, "Hello");
    EXPECT_EQ(log.SetlistTitle, "Night set");
    EXPECT_EQ(log.Profile->Id, 1);
    EXPECT_EQ(log.ClearInfo->SoloScore, 4321);

    Run(booths().DeleteScoreLogAsync(log.Id));
    EXPECT_EQ(Run(booths().GetScoreLogAsync(Visited)).Logs.size(), count);
}

TEST_F(ClubVisitsTest, WhoFailsASongMayWriteAboutItToo) {
    Run(booths().AddScoreLogAsync(PlayAt(Visited, 0), 0, "Too hard for me"));
    EXPECT_EQ(Run(booths().GetScoreLogAsync(Visited)).Logs.back().Comment, "Too hard for me");
}

TEST_F(ClubVisitsTest, NothingIsLeftOfAVisitorWhoDeletesTheAccount) {
    // The first account stays in own while a new connection acts as the visitor. From here the
    // helpers use the new client, as they read the member each time.
    const auto own = std::exchange(client, Connect());
    const std::string token = CreateUser().UserToken;
    Run(booths().AddScoreLogAsync(PlayAt(Visited), 0, "Hello"));
    Run(home().SendLikeAsync(1, LikeCategory::DjBooth));
    Run(IFriendService{client}.SendFriendRequestAsync(1, false));
    Run(ILoginService{client}.DeleteUserAsync(token));

    // Back to the first account, whose view must show no trace of the like and the friend request.
    client = own;
    EXPECT_TRUE(Run(home().GetAllLikesAsync()).Likes.empty());
    // This reads what came with the client's latest answer, so the request for the likes has to
    // come first.
    EXPECT_EQ(client->latest.Notifications->at(NotificationType::FriendRequest), 0);
    // Entries of made-up guests may stay, so the comment is compared instead of expecting an empty
    // book.
    for (const DJBoothScoreLog& log : Run(booths().GetScoreLogAsync(Visited)).Logs)
        EXPECT_NE(log.Comment, "Hello");
}

TEST_F(ClubVisitsTest, OthersEntriesCanBeReportedOnceButNotDeleted) {
    // Finds a club that has an entry from somebody else, since the player has written none in this
    // test.
    int64_t owner = Visited;
    while (Run(booths().GetScoreLogAsync(owner)).Logs.empty())
        ++owner;
    const int64_t id = Run(booths().GetScoreLogAsync(owner)).Logs.front().Id;
    EXPECT_EQ(RefusalOf(booths().DeleteScoreLogAsync(id)), ApiStatusCode::ConditionNotSatisfied);
    const DJBoothGuestBookCommentReportRequest report{id, DJBoothCommentReportCategory::Violent, "Violent content"};
    Run(booths().ReportScoreLogAsync(report));
    EXPECT_EQ(RefusalOf(booths().ReportScoreLogAsync(report)), ApiStatusCode::LimitExceed);
    // A reported entry stays in the list, here still in front, but can no longer be reported.
    EXPECT_FALSE(Run(booths().GetScoreLogAsync(owner)).Logs.front().IsReportable);
}

} // namespace
