/*
 * Climbs towers through the service and checks which floors open, what is recorded and which cards
 * a deck may hold. The fixture prepares one request for the first floor of tower 1 with cards that
 * this tower accepts, and tests change its tower, floor or chart. A play is a pair of calls:
 * StartAsync gives an id, and Finish reports one score for it. The tests of a birthday's tower
 * first set the server's clock into its period, then use player events and a second client to
 * check the yearly reset and what others see.
 */
#include "localserver/game/Events.h"
#include "localserver/game/Player.h"
#include "shared/masters/TowerMaster.h"
#include "shared/services/IBirthdayService.h"
#include "shared/services/ITowerService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

class TowersTest : public SampleServerTest {
  protected:
    TowersTest() {
        CreateUser();
        UserResponse user = GetUser();
        for (auto& [id, card] : user.Cards())
            if (request.CardIds.size() < TowerStartRequest::CardCount && Tower()->IsAvailable(*card->Master()))
                request.CardIds.push_back(id);
        // If fewer cards fit the tower, the rest of the list is filled with 0, so the request has
        // CardCount entries in any case.
        request.CardIds.resize(TowerStartRequest::CardCount);
    }

    static TowerMaster::Row Tower() { return TowerMaster::Get(1); }
    ITowerService Service() { return {client}; }
    // Returns the status instead of failing the test, so callers can check refusals too; 0 means
    // that the score was accepted.
    int Finish(int64_t playId, int score) {
        LiveFinishRequest result;
        result.PlayIdx = playId;
        result.ScoreData.Score = score;
        return StatusOf(Service().FinishAsync(result));
    }

    TowerStartRequest request{.TowerId = 1, .Order = 1, .ChartId = 1100011};
};

TEST_F(TowersTest, FloorsOpenOneByOne) {
    const int target = TowerStageMaster::Get({1, 1})->TargetScore;
    auto second = request;
    second.Order = 2;
    second.ChartId = 1100041;
    EXPECT_NE(StatusOf(Service().StartAsync(second)), 0);

    // One point below the target is a valid result and enters the high scores, but the next floor
    // stays closed.
    EXPECT_EQ(Finish(Run(Service().StartAsync(request)), target - 1), 0);
    EXPECT_EQ(Run(Service().GetHighScoresAsync(1)).at(1), target - 1);
    EXPECT_NE(StatusOf(Service().StartAsync(second)), 0);
    // One id serves three calls. The score below zero is refused without using the id up, the
    // target score is accepted, and a repeat is refused because the play has ended.
    const int64_t playId = Run(Service().StartAsync(request));
    EXPECT_NE(Finish(playId, -1), 0) << "below zero";
    EXPECT_EQ(Finish(playId, target), 0);
    EXPECT_NE(Finish(playId, target), 0) << "once";
    EXPECT_EQ(Run(Service().GetStatusAsync()).at(1), 1);
    EXPECT_EQ(StatusOf(Service().StartAsync(second)), 0);
}

TEST_F(TowersTest, ABirthdaysTowerIsClimbedAnewEachYear) {
    const auto tower = TowerMaster::Get(901);
    const auto floor = TowerStageMaster::Get({tower->Id, 1});
    server->GetClock().Set(tower->StartDate.AddHours(12));
    request.TowerId = tower->Id;
    // A chart id is the song's id followed by a digit for the difficulty: song 110001 gives 110001
    // * 10 + 1 = 1100011.
    request.ChartId = floor->MusicIds.front() * 10 + 1;
    EXPECT_EQ(Finish(Run(Service().StartAsync(request)), floor->TargetScore), 0);
    EXPECT_EQ(Run(Service().GetStatusAsync()).at(tower->Id), 1);
    // The event stands for the next year's start while the clock stays where it is. Afterwards the
    // tower is absent from the status, not listed with 0, and its high scores are empty.
    server->EditPlayer(1, [&](Player& player) { player.Emit(CycleBegan{tower->StartDate}); });
    EXPECT_FALSE(Run(Service().GetStatusAsync()).contains(tower->Id));
    EXPECT_TRUE(Run(Service().GetHighScoresAsync(tower->Id)).empty());
}

TEST_F(TowersTest, WhoHasClimbedABirthdaysTowerIsSeenByOthers) {
    const auto tower = TowerMaster::Get(901);
    server->GetClock().Set(tower->StartDate.AddHours(12));
    request.TowerId = tower->Id;
    const auto other = Connect();
    const std::string token = Run(ILoginService{other}.CreateUserAndLoginAsync({}, "")).UserToken;
    // Asks through the given client, so the same question can be put as the climber or as another
    // user.
    const auto isSeen = [&](int64_t userId, const std::shared_ptr<TestClient>& by) {
        const auto clears = Run(IBirthdayService{by}.GetBirthdayTowerInfoAsync(tower->Id));
        return std::ranges::any_of(clears, [=](auto& clear) { return clear.Profile->Id == userId; });
    };
    // Goes up from floor 1 until the master has no further row. The check at the top of each
    // round, the last floor's included, shows that a partly climbed tower is not announced; only
    // the finish of the final floor changes that.
    for (; const auto floor = TowerStageMaster::GetOrDefault({tower->Id, request.Order}); ++request.Order) {
        EXPECT_FALSE(isSeen(1, other));
        request.ChartId = floor->MusicIds.front() * 10 + 1;
        EXPECT_EQ(Finish(Run(Service().StartAsync(request)), floor->TargetScore), 0);
    }
    EXPECT_TRUE(isSeen(1, other));
    EXPECT_TRUE(isSeen(1, client));
    // Deleting the account must also take it off the list that other users get.
    server->EditPlayer(1, [](Player& player) { player.Emit(AccountDeleted{}); });
    EXPECT_FALSE(isSeen(1, other));
}

TEST_F(TowersTest, TheTopDifficultyMustBeUnlocked) {
    request.ChartId = 1100015;
    EXPECT_EQ(RefusalOf(Service().StartAsync(request)), ApiStatusCode::VanticDifficultyNotUnlocked);
    server->EditPlayer(1, [&](Player& player) {
        // The unlock is kept per chart as the time when it ends. One day from the player's present
        // is still ahead, so the same request now passes.
        player.data.VanticDifficultyUnlockLimitDateTimes[request.ChartId] = player.now.AddDays(1);
    });
    EXPECT_EQ(StatusOf(Service().StartAsync(request)), 0);
}

TEST_F(TowersTest, ADeckHoldsOwnCardsOnce) {
    auto ids = request.CardIds;
    EXPECT_EQ(StatusOf(Service().ModifyDeckContentAsync(1, ids)), 0);
    EXPECT_EQ(Run(Service().GetDeckContentAsync(1)), ids);
    // Two slots with the same card are refused, and so is an id that the user does not own. The
    // empty list further down is accepted and clears the stored deck.
    ids[1] = ids[0];
    EXPECT_NE(StatusOf(Service().ModifyDeckContentAsync(1, ids)), 0);
    ids[1] = 99999;
    EXPECT_NE(StatusOf(Service().ModifyDeckContentAsync(1, ids)), 0);
    EXPECT_NE(StatusOf(Service().ModifyDeckContentAsync(2, request.CardIds)), 0) << "cards that the tower refuses";
    EXPECT_EQ(StatusOf(Service().ModifyDeckContentAsync(1, {})), 0);
    EXPECT_TRUE(Run(Service().GetDeckContentAsync(1)).empty());
}

} // namespace
