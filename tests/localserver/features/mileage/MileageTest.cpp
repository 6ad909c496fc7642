/*
 * Moves the server's clock away and back and checks that a player's mileage rank and points
 * survive, although the status is asked for, and thus brought up to date, at the wrong time as
 * well.
 */
#include "localserver/features/mileage/Mileage.h"

#include "shared/masters/CampaignMasters.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IUserService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using MileageTest = ServerTest;

TEST_F(MileageTest, RankAndPointsStayWhenTheClockWasWrongForAWhile) {
    Fill<MileageMaster>(R"([{"Rank": "Normal"}, {"Rank": "Silver", "NeedMilePoint": 1000}])");
    CreateUser();
    const auto getStatus = [&] { return Run(IUserService{client}.GetMileageStatusAsync()); };
    getStatus();
    server->GetClock().Advance(TimeSpan::FromDays(31));
    getStatus(); // the next month begins
    // Bronze has no row in the table above, so a rank worked out anew from the points would show
    // up as a change.
    server->EditPlayer(1, [](Player& player) { player.State<MileageAccount>().status = {MileageRank::Bronze, 1280}; });
    // Each jump is undone before the checks, so all of them start from the same day.
    for (const int days : {-31, 31, 62, -400, -31}) {
        server->GetClock().Advance(TimeSpan::FromDays(days));
        getStatus();
        server->GetClock().Advance(TimeSpan::FromDays(-days));
        EXPECT_EQ(getStatus().Rank, MileageRank::Bronze) << days;
        EXPECT_EQ(getStatus().Point, 1280) << days;
        EXPECT_FALSE(Run(IHomeService{client}.GetHomeDataAsync({})).MileageRank) << "it was announced before, " << days;
    }
}

} // namespace
