/*
 * Checks what the start data of a live yields from its fields: the request to the server, lane
 * shuffling, the cards whose passive skills apply, the mode in force, and which charts are
 * unlocked. The fixture sets up small master tables, an empty player and one chart. A test then
 * changes fields of the same `live` and asks again, so later expectations build on earlier
 * settings.
 */
#include "client/data/live/LiveStartInfo.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/player/Player.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "tests/shared/TableTest.h"

namespace Zav {
namespace {

using testing::ElementsAre;
using testing::Pair;

class LiveStartInfoTest : public TableTest {
  protected:
    // The tables come first, since Chart(13) looks its row up in ChartMaster, and SetData comes
    // before Edit, which needs data to work on.
    LiveStartInfoTest() {
        Fill<CommonValueMaster>(R"([{"Type": 109, "Value": 25}])"); // the lesson of the highest difficulty
        Fill<MusicMaster>(R"([{"Id": 1001}, {"Id": 1002}])");
        Fill<ChartMaster>(R"([
            {"Id": 13, "MusicPrimaryKey": 1001, "Difficulty": "Hard", "Level": 8},
            {"Id": 14, "MusicPrimaryKey": 1001, "Difficulty": "Expert", "Level": 12},
            {"Id": 15, "MusicPrimaryKey": 1001, "Difficulty": "Vantic", "Level": 14},
            {"Id": 23, "MusicPrimaryKey": 1002, "Difficulty": "Hard", "Level": 11.5},
            {"Id": 24, "MusicPrimaryKey": 1002, "Difficulty": "Expert", "Level": 12},
            {"Id": 25, "MusicPrimaryKey": 1002, "Difficulty": "Vantic", "Level": 14}])");
        Player::SetData(std::make_shared<UserResponse>());
        Player::Edit().Profile = std::make_shared<UserProfile>();
        live.Charts = {Chart(13)};
    }

    static std::shared_ptr<ChartModel> Chart(int id) { return ChartModel::Create(ChartMaster::Get(id)); }

    LiveStartInfo live;
};

// The answer is kept outside `live` and is used up by building a request. The loop ends on true,
// so the false after it shows the reset.
TEST_F(LiveStartInfoTest, AConfirmationOfAPaidPlayAppliesToOneStart) {
    for (bool answer : {false, true}) {
        VadozaderUtility::SetConsumePaidPlayCount(answer);
        EXPECT_EQ(live.ToRequest().VadozaderData->IsConsumePaidVadozaderPlay, answer);
    }
    EXPECT_FALSE(live.ToRequest().VadozaderData->IsConsumePaidVadozaderPlay);
}

TEST_F(LiveStartInfoTest, OnlyUsualLivesCountForTheFanActivity) {
    const auto counts = [&] { return live.ToRequest().VadozaderData->IsVadozaderValid; };
    EXPECT_TRUE(counts());
    live.IsRehearsal = true;
    EXPECT_FALSE(counts());
    // IsRehearsal is still true here: a multi live counts even then.
    live.IsMulti = true;
    EXPECT_TRUE(counts());

    Fill<EventAggregationBaseMaster>(R"([{"Id": 3, "AggregationType": "Highscore"}])");
    Fill<EventMedleySetlistMaster>(R"([{"AggregationId": 3, "Name": "Set"}])");
    // Two charts alone still count; adding the setlist is what ends it.
    live.Charts.push_back(Chart(23));
    EXPECT_TRUE(counts());
    live.SetlistMaster = EventMedleySetlistMaster::Get(3);
    EXPECT_FALSE(counts());
}

TEST_F(LiveStartInfoTest, LanesAreShuffledOnlyWhereNobodyCompares) {
    EXPECT_TRUE(live.IsAvailableLaneRandomize());
    live.IsMulti = true;
    EXPECT_FALSE(live.IsAvailableLaneRandomize());
    live.IsPrivateRoom = true;
    EXPECT_TRUE(live.IsAvailableLaneRandomize());
    // The room is still private, but for a Vantic chart such as 25 shuffling is refused.
    live.Charts = {Chart(25)};
    EXPECT_FALSE(live.IsAvailableLaneRandomize());

    live.Charts = {Chart(13), Chart(23)};
    live.DJBoothOwnerProfile = std::make_shared<UserProfile>();
    EXPECT_TRUE(live.IsAvailableLaneRandomize());
    // Until here both profiles have the same default id, so the player passes for the owner of the
    // booth; id 2 makes the owner somebody else.
    live.DJBoothOwnerProfile->Id = 2;
    EXPECT_FALSE(live.IsAvailableLaneRandomize());
}

TEST_F(LiveStartInfoTest, CardsBehindTheFourthSlotSupport) {
    auto& cards = Player::Edit().Cards();
    for (int id : {1, 2, 5})
        (cards[id] = std::make_shared<Card>())->Id = id;
    (Player::Edit().UserDecks[live.DeckId = 1] = std::make_shared<Deck>())->CardIds = {1, 0, 2, 0, 5};
    // Empty slots, with id 0, are skipped but keep their positions: card 5 sits in the fifth slot
    // and is marked true.
    EXPECT_THAT(live.GetActivePassiveSkillCards(),
                ElementsAre(Pair(cards[1], false), Pair(cards[2], false), Pair(cards[5], true)));

    live.SugorokuInfo = std::make_shared<LiveStartSugorokuInfo>();
    live.SugorokuInfo->AllCards = {nullptr, nullptr, nullptr, nullptr, cards[5]};
    live.SugorokuInfo->IsVSLive = true;
    auto& handicap = live.SugorokuInfo->LiveData.Handicaps.emplace_back();
    handicap.HandicapType = SugorokuHandicapType::RestrictPassive;
    // The VS live takes its cards from AllCards instead of the deck and doesn't mark card 5,
    // although it is again in fifth place. A handicap that isn't selected has no effect.
    EXPECT_THAT(live.GetActivePassiveSkillCards(), ElementsAre(Pair(cards[5], false)));
    handicap.IsSelected = true;
    EXPECT_THAT(live.GetActivePassiveSkillCards(), ElementsAre());
}

TEST_F(LiveStartInfoTest, AnAllStarRaidIsPlayedWithItsOwnDeckAndTheBonusOfItsBoss) {
    Fill<RaidBossMaster>(R"([{"Id": 8}])");
    live.RaidBossMaster = RaidBossMaster::Get(8);
    // Taken before the all-star data is set, to show by address that it switches the mode although
    // RaidBossMaster stays.
    const LiveMode& raid = live.Mode();
    live.RaidAllStarInfo = std::make_shared<LiveStartRaidAllStarInfo>(live.RaidBossMaster);
    live.RaidAllStarInfo->Parameters.Total = 700;
    live.RaidAllStarInfo->AllCards = {nullptr, std::make_shared<Card>()};
    live.RaidAllStarInfo->AllCards[1]->Id = 5;
    EXPECT_NE(&live.Mode(), &raid);
    EXPECT_EQ(live.GetDeckPower(), 700);
    EXPECT_THAT(live.GetPlayMainCardIds(), ElementsAre(5));
    EXPECT_EQ(live.ParameterBonusMaster(), live.RaidBossMaster.get());
    EXPECT_EQ(live.EventAggregationId(), 8);
}

TEST_F(LiveStartInfoTest, ALiveHasOneMode) {
    live.GrowthInfo = std::make_shared<LiveStartGrowthInfo>();
    live.SugorokuInfo = std::make_shared<LiveStartSugorokuInfo>();
    EXPECT_THROW(live.Mode(), Error);
}

using ChartModelTest = LiveStartInfoTest;

TEST_F(ChartModelTest, AnExpertChartOpensByItsHardOneOrByItsLevel) {
    using enum ClearRank;
    // Chart 14 has level 12. Clearing 13, the Hard chart of its song, opens it, and so does
    // clearing 24, another song's chart of level 12; a full combo on 23 doesn't, as its level is
    // 11.5. The clears are replaced in each round, so no case helps the next.
    for (const auto& [cleared, rank, opens] :
         {std::tuple{13, Normal, true}, {13, NotClear, false}, {23, FullCombo, false}, {24, Normal, true}}) {
        Player::Edit().ChartClearInfos = {{cleared, std::make_shared<ClearInfo>(ClearInfo{.ClearRank = rank})}};
        EXPECT_EQ(Chart(14)->IsUnlockedChart(), opens) << cleared;
    }
}

// Chart 25 is the value of the common row of type 109 and is open without a limit; chart 15 needs
// a time limit that lies in the future.
TEST_F(ChartModelTest, TheHighestDifficultyIsOpenForATime) {
    EXPECT_FALSE(Chart(15)->IsUnlockedChart());
    EXPECT_TRUE(Chart(25)->IsUnlockedChart());
    for (int minutes : {-1, 1}) {
        Player::Edit().VanticDifficultyUnlockLimitDateTimes[15] =
            DateTimeHelper::Now() + TimeSpan::FromMinutes(minutes);
        EXPECT_EQ(Chart(15)->IsUnlockedChart(), minutes > 0);
    }
}

} // namespace
} // namespace Zav
