/*
 * Edits the set lists of a player's club and makes them public. Requests go through the booth
 * service, while the lists are prepared and read back directly in the player's DJBooth state, so
 * the tests see what was stored and not just what was answered. A list must be complete, with
 * songs the player owns, before it can be public.
 */
#include "localserver/features/club/DJBooth.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IDJBoothService.h"
#include "tests/localserver/SampleServerTest.h"

#include <gmock/gmock.h>

using namespace LocalServer;
using testing::ElementsAre;

namespace {

class SetListsTest : public SampleServerTest {
  protected:
    SetListsTest() {
        CreateUser();
        server->EditPlayer(1, [](Player& player) {
            auto& medleys = player.State<DJBooth>().medleys;
            medleys = {{.Title = "One", .SetlistId = 1}, {.Title = "Two", .SetlistId = 2}};
        });
    }
    std::vector<DJBoothMedley> GetMedleys() {
        std::vector<DJBoothMedley> medleys;
        // The lists are copied out inside the callback, so the result stays valid after later
        // requests change the player.
        server->EditPlayer(1, [&](Player& player) { medleys = player.State<DJBooth>().medleys; });
        return medleys;
    }
    IDJBoothService service() { return IDJBoothService{client}; }
};

TEST_F(SetListsTest, OnlyACompleteSetListIsPublic) {
    const std::vector<int> songs(4, 110001);
    EXPECT_EQ(RefusalOf(service().SetMedleyActiveAndGetListAsync(1, true)), ApiStatusCode::ConditionNotSatisfied);
    // A 0 marks an empty place. Such a list can be saved while it is private, but not be made
    // public.
    Run(service().SetMedleyMusicAsync(1, {110001, 0, 0, 0}));
    EXPECT_EQ(RefusalOf(service().SetMedleyActiveAndGetListAsync(1, true)), ApiStatusCode::ConditionNotSatisfied);
    Run(service().SetMedleyMusicAsync(1, songs));
    EXPECT_THAT(Run(service().SetMedleyActiveAndGetListAsync(1, true)), ElementsAre(1));
    // Now that the list is public, emptying places is refused as well; otherwise an incomplete
    // list would be public after all.
    EXPECT_EQ(RefusalOf(service().SetMedleyMusicAsync(1, {110001, 0, 0, 0})), ApiStatusCode::ConditionNotSatisfied);
    // A list must have its four places, even if some are 0.
    EXPECT_EQ(RefusalOf(service().SetMedleyMusicAsync(1, {110001})), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetMedleys()[0].MusicIds, songs);
}

TEST_F(SetListsTest, ASetListOfSomebodyElseCanBeKeptWithoutItsSongs) {
    constexpr int UnownedSong = 220001;
    Run(service().SetMedleyMusicAsync(1, {110001, UnownedSong, 110001, 110001}));
    EXPECT_EQ(GetMedleys()[0].MusicIds[1], UnownedSong);
    EXPECT_EQ(RefusalOf(service().SetMedleyActiveAndGetListAsync(1, true)), ApiStatusCode::ConditionNotSatisfied);
    // An unowned song may be saved, but 1234 is refused at once.
    EXPECT_EQ(RefusalOf(service().SetMedleyMusicAsync(1, {110001, 1234, 0, 0})), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(SetListsTest, OnlySomeSetListsArePublic) {
    const int most = GetValue(CommonValueType::PublicSetlistMaxCount);
    server->EditPlayer(1, [&](Player& player) {
        auto& medleys = player.State<DJBooth>().medleys;
        medleys.clear();
        // One list more than the limit, and each complete, so nothing but the limit can refuse the
        // last. If the limit were 3, lists 1 to 3 would be active and list 4 would not.
        for (int id = 1; id <= most + 1; ++id)
            medleys.push_back({.MusicIds = std::vector<int>(4, 110001), .IsActive = id <= most, .SetlistId = id});
    });
    EXPECT_EQ(RefusalOf(service().SetMedleyActiveAndGetListAsync(most + 1, true)), ApiStatusCode::LimitExceed);
    EXPECT_FALSE(GetMedleys().back().IsActive);
}

TEST_F(SetListsTest, SwappedSetListsKeepTheirIds) {
    Run(service().SwapSetlistAsync(1, 2));
    EXPECT_EQ(GetMedleys()[0].Title, "Two");
    // The whole list moves, id included. Ids therefore do not tell the position after a swap.
    EXPECT_EQ(GetMedleys()[0].SetlistId, 2);
}

} // namespace
