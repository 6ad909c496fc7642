/*
 * Drives two clients against one server and checks friendships, blocks and the order of the list
 * from both sides. The constructor creates Mia first and Teo second, which gives them the ids 1
 * and 2, beside made-up players from the roster. Friendships between the two mostly go through
 * requests, where the flag is false to ask and true to accept. Where a test needs a full list, it
 * writes the friends straight into the player's state.
 */
#include "localserver/features/friends/Friends.h"

#include "localserver/game/OtherPlayers.h"
#include "shared/services/IFriendService.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using enum ApiStatusCode;
using enum FriendStatus;

/// Two accounts, each on a device of its own.
class FriendsTest : public ServerTest {
  protected:
    static constexpr int64_t MiaId = 1, TeoId = 2;

    FriendsTest() {
        // Limits of one make a single friend, or a single block of either kind, enough to reach
        // them.
        Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8},
                                    {"Type": "MatchingBlockMaxCount", "Value": 1},
                                    {"Type": "CommunicationBlockMaxCount", "Value": 1}])");
        Fill<UserExpMaster>(R"([{"Level": 1, "MaxFriendCount": 1}])");
        std::string others;
        for (int i = 0; i < 60; ++i)
            others += R"(, {"Name": "Wren"})";
        engine::WriteFileSafely(content / "server/Roster.json", R"({"Players": [{"Name": "Pim"})" + others + "]}");
        CreateUser();
        Run(ILoginService{teoClient}.CreateUserAndLoginAsync({}, ""));
    }

    // Looks at the first entry alone, which suits tests where the account has at most one friend.
    // The call also counts as a sign that the player is active, and some tests make it just for
    // that.
    FriendStatus StatusFor(const IFriendService& service) {
        const auto friends = Run(service.GetFriendListAsync(0));
        return friends.empty() ? None : friends.front().Status;
    }
    std::vector<int64_t> Roster() {
        std::vector<int64_t> roster;
        server->EditPlayer(MiaId, [&](Player& player) { roster = GetRoster(player.world); });
        return roster;
    }

    // Declared before teo, since members are initialised in this order and teo is built from it.
    std::shared_ptr<TestClient> teoClient = Connect();
    IFriendService mia{client}, teo{teoClient};
};

TEST_F(FriendsTest, TwoAccountsBefriendEachOther) {
    EXPECT_EQ(RefusalOf(mia.SendFriendRequestAsync(MiaId, false)), ConditionNotSatisfied);
    EXPECT_EQ(Run(mia.SendFriendRequestAsync(TeoId, false)).Status, Sent);
    EXPECT_EQ(RefusalOf(mia.SendFriendRequestAsync(TeoId, false)), FriendRequestAlreadySent);
    EXPECT_EQ(StatusFor(mia), Sent);
    EXPECT_EQ(StatusFor(teo), Pending);
    EXPECT_EQ(teoClient->latest.Notifications->at(NotificationType::FriendRequest), 1);

    EXPECT_EQ(Run(teo.SendFriendRequestAsync(MiaId, true)).Status, Friend);
    EXPECT_EQ(RefusalOf(mia.CancelFriendRequestAsync(TeoId)), FriendAlreadyAccepted);
    Run(mia.SetFavoriteAsync(TeoId, true));
    EXPECT_EQ(Run(mia.GetUserDetailProfileAsync(TeoId)).FriendStatus, FavoriteFriend);
    // A favourite is one-sided: Mia has marked Teo, and he still sees a plain friend.
    EXPECT_EQ(StatusFor(teo), Friend);

    const auto countScores = [&] { return Run(ILiveService{client}.GetFriendScoreAsync(Chart)).size(); };
    EXPECT_EQ(countScores(), 1u);
    // Naming FriendRanking in the profile settings takes Teo's score out of Mia's list.
    Run(IUserService{teoClient}.SetProfileConfigsAsync({ProfileAccessType::FriendRanking}));
    EXPECT_EQ(countScores(), 0u);

    Run(teo.DeleteFriendAsync(MiaId));
    EXPECT_EQ(StatusFor(mia), None);
    EXPECT_EQ(RefusalOf(mia.DeleteFriendAsync(TeoId)), FriendNotFound);
}

TEST_F(FriendsTest, WhoPlaysNowIsTheFirstInTheList) {
    // Puts the whole roster and Teo in the list, past the limit of one, so that being first means
    // something.
    server->EditPlayer(MiaId, [&](Player& player) {
        for (const int64_t userId : GetRoster(player.world))
            player.State<Friends>().byUser[userId] = Friend;
        player.State<Friends>().byUser[TeoId] = Friend;
    });
    server->GetClock().Advance(engine::TimeSpan::FromDays(100)); // Teo goes on playing, without a new login
    StatusFor(teo);
    server->GetClock().Advance(engine::TimeSpan::FromMinutes(5)); // a song, which needs no calls
    EXPECT_EQ(Run(mia.GetFriendListAsync(0)).at(0).Profile->Id, TeoId);
}

TEST_F(FriendsTest, TheRankLimitsTheFriendsOfBothSides) {
    const int64_t pim = Roster().at(0);
    // With Pim as Teo's one friend, accepting Mia breaks Teo's own limit. Moving Pim to Mia's side
    // makes the same call break the other player's limit instead. The request is still open after
    // the first refusal, so it need not be sent again.
    server->EditPlayer(TeoId, [&](Player& player) { player.State<Friends>().byUser[pim] = Friend; });
    Run(mia.SendFriendRequestAsync(TeoId, false));
    EXPECT_EQ(RefusalOf(teo.SendFriendRequestAsync(MiaId, true)), MyFriendLimitExceed);
    server->EditPlayer(TeoId, [&](Player& player) { player.State<Friends>().byUser.erase(pim); });
    server->EditPlayer(MiaId, [&](Player& player) { player.State<Friends>().byUser[pim] = Friend; });
    EXPECT_EQ(RefusalOf(teo.SendFriendRequestAsync(MiaId, true)), TargetFriendLimitExceed);
}

TEST_F(FriendsTest, ABlockEndsTheFriendshipAndRefusesNewRequests) {
    const IUserService service{client};
    Run(mia.SendFriendRequestAsync(TeoId, false));
    Run(teo.SendFriendRequestAsync(MiaId, true));
    // A MatchMaking block leaves the friendship alone, while a Communication block ends it for
    // both sides. Together they read as Complete, and lifting one leaves the other in place.
    EXPECT_THAT(Run(service.BlockUserAsync(TeoId, BlockStatus::MatchMaking)), testing::ElementsAre(TeoId));
    EXPECT_EQ(StatusFor(mia), Friend);
    EXPECT_THAT(Run(service.BlockUserAsync(TeoId, BlockStatus::Communication)), testing::ElementsAre(TeoId));
    EXPECT_EQ(StatusFor(mia), None);
    EXPECT_EQ(StatusFor(teo), None);
    EXPECT_EQ(RefusalOf(teo.SendFriendRequestAsync(MiaId, false)), FriendRequestDenied);
    EXPECT_EQ(RefusalOf(service.BlockUserAsync(TeoId, BlockStatus::Communication)), BlockedUser);
    // Blocking Teo once more is answered with his being blocked already, while another player
    // fails on the limit of one.
    EXPECT_EQ(RefusalOf(service.BlockUserAsync(Roster().at(0), BlockStatus::Communication)), BlockListLimitExceeded);
    EXPECT_EQ(Run(service.GetBlockedUsersArrayAsync()).at(0).Status, BlockStatus::Complete);

    EXPECT_TRUE(Run(service.UnblockUserAsync(TeoId, BlockStatus::MatchMaking)).empty());
    EXPECT_EQ(Run(service.GetBlockedUsersArrayAsync()).at(0).Status, BlockStatus::Communication);
    Run(service.UnblockUserAsync(TeoId, BlockStatus::Communication));
    EXPECT_TRUE(Run(service.GetBlockedUsersArrayAsync()).empty());
    EXPECT_EQ(Run(teo.SendFriendRequestAsync(MiaId, false)).Status, Sent);
}

TEST_F(FriendsTest, AMadeUpPlayerAcceptsByTheNextDay) {
    server->GetClock().Set(*engine::DateTime::Parse("2026-03-01 12:00"));
    StatusFor(mia); // today has begun
    Run(mia.SendFriendRequestAsync(Roster().at(1), false));
    EXPECT_EQ(StatusFor(mia), Sent);
    server->GetClock().Advance(engine::TimeSpan::FromDays(1));
    EXPECT_EQ(StatusFor(mia), Friend);
}

} // namespace
