#include "localserver/features/mileage/Mileage.h"

#include "shared/services/IUserService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using MileageTest = ServerTest;

TEST_F(MileageTest, TheRankStaysWhenTheClockWasAMonthAhead) {
    CreateUser();
    const TimeSpan ahead = TimeSpan::FromDays(31);
    const auto getRank = [&] { return Run(IUserService{client}.GetMileageStatusAsync()).Rank; };
    server->GetClock().Advance(ahead);
    getRank(); // the month begins
    server->EditPlayer(1, [](Player& player) { player.State<MileageAccount>().status.Rank = MileageRank::Silver; });
    server->GetClock().Advance(-ahead);
    EXPECT_EQ(getRank(), MileageRank::Silver);
}

} // namespace
