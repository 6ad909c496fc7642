#include "client/data/saves/RaveSaveData.h"

#include "client/data/saves/EventRaveSaveData.h"
#include "client/data/saves/RaveTierRankupSaveData.h"
#include "shared/masters/EventRaveMasters.h"
#include "tests/shared/Tables.h"
#include "tests/support/ShellTest.h"

using namespace Zav;
using enum RAVEClubTierType;

namespace {

class RaveSaveDataTest : public ShellTest {
  protected:
    RaveSaveDataTest() { Tables::Begin(); }
    ~RaveSaveDataTest() override { Tables::End(); }
};

std::shared_ptr<EventRaveShiftMaster> Shift(int id, int eventId) {
    return std::make_shared<EventRaveShiftMaster>(EventRaveShiftMaster{.Id = id, .EventId = eventId});
}

TEST_F(RaveSaveDataTest, ANewShiftIsNoticedOnceAfterTheTutorial) {
    auto record = EventRaveSaveData::Load();
    record.SaveLastCheckedShift(Shift(1, 7));
    EXPECT_FALSE(record.IsChangedShiftAfterEnteredRave(Shift(2, 7))) << "the tutorial is not completed";
    record.SaveTutorialPhase(RaveTutorialPhase::Completed);

    struct Case {
        int shift, event;
        bool isChanged;
    };
    for (const auto& [shift, event, isChanged] :
         {Case{1, 7, false}, Case{1, 7, false}, Case{2, 7, true}, Case{2, 7, false}, Case{9, 14, false}})
        EXPECT_EQ(EventRaveSaveData::Load().IsChangedShiftAfterEnteredRave(Shift(shift, event)), isChanged) << shift;
}

TEST_F(RaveSaveDataTest, ARaveThatReturnsBeginsAnew) {
    Tables::Fill<EventMaster>(R"([{"Id": 7, "StartDate": 1000}])");
    auto record = EventRaveSaveData::Load();
    record.SaveTutorialPhase(RaveTutorialPhase::Completed);
    record.SaveLastCheckedShift(Shift(3, 7));
    Tables::Fill<EventMaster>(R"([{"Id": 7, "StartDate": 2000}])");
    EXPECT_FALSE(EventRaveSaveData::Load().IsChangedShiftAfterEnteredRave(Shift(1, 7)));
    EXPECT_TRUE(EventRaveSaveData::Load().IsChangedShiftAfterEnteredRave(Shift(2, 7)));
}

TEST_F(RaveSaveDataTest, APromotionIsShownOnceADay) {
    Tables::Fill<EventRaveClubMaster>(R"([{"Id": 7, "TierType": "Rookie"}, {"Id": 8, "TierType": "Guest"}])");
    const DateTime today(2026, 3, 2, 12), tomorrow = today.AddDays(1);
    auto& record = RaveTierRankupSaveData::Current();
    EXPECT_FALSE(record.ShouldShowNewTier(Guest, 7, today)) << "the first visit";
    record.SaveTier(Newcomer, 7, today);
    EXPECT_TRUE(record.ShouldShowNewTier(Guest, 7, today));
    EXPECT_TRUE(record.ShouldShowNewClub(Guest, 7));
    EXPECT_FALSE(record.ShouldShowNewClub(Newcomer, 7)) << "it opens no club";
    record.SaveTier(Guest, 7, today);
    record.SaveTier(Newcomer, 7, today);
    EXPECT_FALSE(record.ShouldShowNewTier(Guest, 7, today));
    EXPECT_TRUE(record.ShouldShowNewTier(Guest, 7, tomorrow));
    EXPECT_FALSE(record.ShouldShowNewTier(Guest, 14, tomorrow));
}

TEST_F(RaveSaveDataTest, AClubThatNoLongerExistsIsTheFirst) {
    Tables::Fill<EventRaveClubMaster>(R"([{"Id": 7}, {"Id": 8}])");
    auto& record = RaveSelectClubSaveData::Current();
    record.SaveClub(8);
    EXPECT_EQ(record.SelectClubId(), 8);
    record.SaveClub(99);
    EXPECT_EQ(record.SelectClubId(), 7);
}

} // namespace
