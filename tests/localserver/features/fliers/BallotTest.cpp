/*
 * Checks what a ballot tells while it runs and after it has ended: ranks stay empty until the end,
 * and a late vote is refused.
 */
#include "shared/masters/FlierMasters.h"
#include "shared/services/IUserService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using BallotTest = ServerTest;

TEST_F(BallotTest, RanksAreAsSecretAsTheVotes) {
    // Both votes have the same flier and differ in their end date, so that date alone explains the
    // two answers.
    Fill<FlierVoteMaster>(R"([{"Id": 1, "FlierIds": [1], "DisplayType": "FromEnd", "EndDate": 3155378975999999999},
                              {"Id": 2, "FlierIds": [1], "DisplayType": "FromEnd", "EndDate": 1}])");
    CreateUser();
    const auto getRanks = [&](int voteId) {
        return Run(IUserService{client}.GetSharedFlierAndVoteInfoAsync(voteId)).FlierVoteRank;
    };
    EXPECT_TRUE(getRanks(1).empty());
    EXPECT_EQ(getRanks(2), (OrderedMap<int, int>{{1, 1}}));
}

TEST_F(BallotTest, AVoteThatHasEndedSaysSo) {
    Fill<FlierVoteMaster>(R"([{"Id": 1, "FlierIds": [1], "EndDate": 1}])");
    CreateUser();
    EXPECT_EQ(RefusalOf(IUserService{client}.VoteForSharedFlierAsync(1, 1)), ApiStatusCode::TermsNotValid);
}

} // namespace
