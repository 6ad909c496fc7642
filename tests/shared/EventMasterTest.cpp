/*
 * Checks the rules that event tables add to their plain rows: terms, rewards, bonuses, conditions
 * and which row wins. A test fills the tables it needs with a few rows, often out of order or with
 * fields left out, and then asks the masters for the result. Times are measured from the fixed
 * moment Now, so the outcome does not depend on the clock. Masters that need no lookup of their
 * own are built directly in the test.
 */
#include "engine/storage/Files.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EventCardBonusMasters.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "shared/masters/SlotMasters.h"
#include "shared/player/UserResponse.h"
#include "tests/engine/wire/Hex.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;
using testing::Pair;

namespace {

const DateTime Now(2026, 5, 10, 12);

// Gives a moment as the number that goes into a table's JSON. Negative days lie before Now.
std::string Ticks(double days) { return std::to_string(Now.AddDays(days).Ticks()); }

class EventMasterTest : public TableTest {};

TEST_F(EventMasterTest, ReadsATableThatAnotherProgramWrote) {
    auto file = Folders::PersistentData() / "Master" / (std::string(TypeName<GradeMusicListMaster>()) + ".msgpack");
    WriteFileSafely(file, Bytes("92d4623cc43ef01082039b030109ab4772616465203920e29885cd07d0930a141e92ce0010c8ed0500f00a"
                                "f8920001cd01f5c0020495040108a747726164652038cd09c4"));
    // Drops what was loaded before, so that the next access reads the file just written.
    Zarodor::AssetManagement::MasterLoader::ClearCacheAll();

    ASSERT_EQ(GradeMusicListMaster::GetList().ToList().size(), 2u);
    auto grade = GradeMusicListMaster::Get(3);
    EXPECT_EQ(grade->Name, "Grade 9 ★");
    EXPECT_EQ(grade->MaxHP, 2000);
    EXPECT_THAT(grade->Charts, ElementsAre(1100013, 1100024));
    EXPECT_THAT(grade->OpenConditionMissionDetailIds, ElementsAre());
    EXPECT_EQ(grade->GradeStep, 2);
    EXPECT_EQ(GradeMusicListMaster::Get(4)->MissionId, 0); // an older row, without the later columns
}

TEST_F(EventMasterTest, DaysOfARankingEndWithTheEvent) {
    EventMaster event;
    event.StartDate = DateTime(2026, 5, 1, 15);
    event.ReceptionCloseDate = DateTime(2026, 5, 4, 21);
    auto day = [&](int number) { return event.GetDailyRankingDateTime(number); };
    // Days count from 1. The first begins when the event starts, later ones at midnight, and the
    // last ends when the reception closes instead of at 23:59:59.
    EXPECT_EQ(day(1), std::pair(DateTime(2026, 5, 1, 15), DateTime(2026, 5, 1, 23, 59, 59)));
    EXPECT_EQ(day(2), std::pair(DateTime(2026, 5, 2), DateTime(2026, 5, 2, 23, 59, 59)));
    EXPECT_EQ(day(4), std::pair(DateTime(2026, 5, 4), DateTime(2026, 5, 4, 21)));
}

TEST_F(EventMasterTest, TakesTheLastEventOfTheTable) {
    Fill<EventMaster>(R"([{"Id": 1, "EndDate": )" + Ticks(9) + R"(, "ReceptionCloseDate": )" + Ticks(1) +
                      R"(}, {"Id": 2, "EndDate": )" + Ticks(5) + R"(}, {"Id": 3}])");
    // Event 3 comes last but has no EndDate and is not taken, so 2 wins over 1. The next query
    // gives 1, the only event with a ReceptionCloseDate ahead.
    EXPECT_EQ(EventMaster::GetCurrentOrDefault(Now)->Id, 2);
    EXPECT_EQ(EventMaster::GetWithinAggregationOrDefault(Now)->Id, 1);
    EXPECT_EQ(EventMaster::GetCurrentOrDefault(Now.AddDays(10)), nullptr);
}

// Aggregation 5 has rows of its own and also takes those of template 7, so several aggregations
// can use one list.
TEST_F(EventMasterTest, SharesRewardsBetweenWaysOfCounting) {
    Fill<EventAggregationBaseMaster>(R"([{"Id": 5, "PointRewardTemplateId": 7}, {"Id": 6}])");
    Fill<EventPointRewardMaster>(
        R"([{"Id": 1, "AggregationId": 5, "RequiredPoint": 20, "RewardId": 11},
            {"Id": 2, "TemplateId": 7, "RequiredPoint": 30, "RewardId": 12},
            {"Id": 3, "TemplateId": 7, "RequiredPoint": 10, "RewardId": 13},
            {"Id": 4, "AggregationId": 5, "RequiredPoint": 25, "RewardId": 14, "ClubId": 2}])");
    auto rewards = [](int from, int to) {
        std::vector<int> ids;
        for (auto& reward : EventPointRewardMaster::GetRewards(5, from, to))
            ids.push_back(reward.Id);
        return ids;
    };
    // Own and shared rows are sorted together by their points, 10, 20 and 30. Row 4 is left out
    // because it belongs to a club.
    EXPECT_THAT(rewards(0, 99), ElementsAre(13, 11, 12));
    // The lower limit is excluded and the upper one included, so a reward at exactly 10 points is
    // not given twice when a player goes on from 10 to 20.
    EXPECT_THAT(rewards(10, 20), ElementsAre(11));
    // Aggregation 6 has no template. Its 0 must not match rows 1 and 4, whose TemplateId is 0 as
    // well.
    EXPECT_THAT(EventAggregationBaseMaster::Get(6)->GetEventPointRewardMasters(), ElementsAre());
}

TEST_F(EventMasterTest, CardsBringPointsByWhatTheyShareWithTheEvent) {
    Fill<EventMaster>(R"([{"Id": 1, "Type": "Poker"}])");
    Fill<CharacterMaster>(R"([{"Id": 3, "IdHistories": [2, 3]}, {"Id": 4, "IdHistories": [4]}])");
    Fill<CardMaster>(R"([{"Id": 1, "CharacterId": 3, "AttributeId": 1, "RarityId": 4},
                         {"Id": 2, "CharacterId": 3, "AttributeId": 2, "RarityId": 4}, {"Id": 3, "CharacterId": 4}])");
    Fill<EventCardStackBonusMaster>(
        R"([{"EventType": "Poker", "RarityId": 4, "StackCount": 2, "CharacterMatchBonusValue": 5}])");
    EventSpecificBonusMaster bonus;
    bonus.EventId = 1;
    // Character 3 matches through its history, which contains 2.
    bonus.CharacterIds = {2};
    bonus.AttributeId = 1;
    bonus.CharacterMatchPointBonusValue = 10;
    bonus.AttributeMatchPointBonusValue = 20;
    bonus.AllMatchPointBonusValue = 100;
    auto percent = [&](int card, int stack) { return bonus.GetPointBonusPercent(*CardMaster::Get(card), stack); };
    // Card 1 matches in both ways and gets 10 + 20 + 100. With a stack of 2 the character match
    // brings 5 more.
    EXPECT_EQ(percent(1, 0), 130);
    EXPECT_EQ(percent(1, 2), 135);
    // The attribute differs, so only 10 + 5 are left. Card 3 shares nothing with the event and
    // gets no stack bonus either.
    EXPECT_EQ(percent(2, 2), 15);
    EXPECT_EQ(percent(3, 2), 0);
}

TEST_F(EventMasterTest, BossesShowWhatIsLeftOfThem) {
    RaidBossMaster boss;
    // A boss without Hp must give 0 and not divide by it.
    EXPECT_EQ(boss.GetHpRate(10), 0);
    EXPECT_EQ(boss.GetHpPercentageString(0), "0");
    boss.Hp = 3'000'000'000'000;
    // One percent is 30'000'000'000 here. The percentage is cut, but whatever is left shows at
    // least 1, so that a living boss never seems beaten. As a float, the last ratio would round to
    // 1 and show 100. The first pair sets the type for the others in the list.
    for (auto [hp, text] : {std::pair(int64_t(0), "0"), {1, "1"}, {59'999'999'999, "1"}, {2'999'999'999'999, "99"}})
        EXPECT_EQ(boss.GetHpPercentageString(hp), text) << hp;
    EXPECT_FLOAT_EQ(boss.GetHpRate(boss.Hp / 4), 0.25f);
}

TEST_F(EventMasterTest, FindsTheGroupsThatABossBelongsTo) {
    Fill<RaidBossMaster>(R"([{"Id": 1, "EventId": 9}, {"Id": 2, "EventId": 9}, {"Id": 3, "EventId": 8}])");
    Fill<RaidBossLocalPointGroupMaster>(R"([{"GroupId": 1, "BossIds": [1]}, {"GroupId": 2, "BossIds": [1, 2]},
                                            {"GroupId": 3, "BossIds": [2, 3]}, {"GroupId": 4, "BossIds": [3]}])");
    Fill<RaidBossLocalPointBonusMaster>(R"([{"Id": 1, "GroupId": 1, "LocalPoint": 50}, {"Id": 2, "GroupId": 1},
                                            {"Id": 3, "GroupId": 2}, {"Id": 4, "GroupId": 3}])");
    Fill<RaidBossLocalPointBonusDetailMaster>(
        R"([{"Id": 1, "BonusId": 1}, {"Id": 2, "BonusId": 2}, {"Id": 3, "BonusId": 3}, {"Id": 4, "BonusId": 4}])");
    using Group = RaidBossLocalPointGroupMaster;
    auto ids = [](const Group::Details& details) {
        std::vector<int> ids;
        for (auto& detail : details)
            ids.push_back(detail->Id);
        return ids;
    };
    // Boss 1 has a group to itself. Boss 2 appears only together with others, and boss 3 belongs
    // to another event.
    EXPECT_THAT(Group::GetSingleBossIds(9), ElementsAre(1));
    // Sorted by LocalPoint: bonus 2 has none and comes before bonus 1 with 50.
    EXPECT_THAT(ids(Group::GetSingleBossBonusDetailMasters(1)), ElementsAre(2, 1));
    EXPECT_THROW(Group::GetSingleBossBonusDetailMasters(2), Error);
    // Only group 2 has several bosses that are all of event 9; group 3 also contains boss 3 of
    // event 8.
    EXPECT_THAT(ids(Group::GetMultiBossBonusDetailMasters(9)), ElementsAre(3));
    // The bosses are given in another order than in group 3, which must still be found.
    EXPECT_THAT(ids(Group::GetBossesAllMinBonusDetailMasters(std::vector{3, 2})), ElementsAre(4));
}

TEST_F(EventMasterTest, ExtendsABonusTimeNoFurtherThanTheEvent) {
    Fill<SlotSpecificBonusMaster>(R"([{"EventId": 1, "BonusCardIds": [5, 6]}])");
    Fill<SlotBonusTimeMaster>(
        R"([{"EventId": 1, "ExtendCount": 1, "PointRate": 1200, "ExtendTime": 600, "OwnedBonusCardPointRate": 50,
             "ExtraTrainingPointRate": 10, "ExtraTrainingExtendTime": 30, "StockId": 8, "StockAmount": 10},
            {"EventId": 1, "ExtendCount": 3, "PointRate": 1500, "ExtendTime": 600, "StockId": 8, "StockAmount": 30}])");
    CardsById cards;
    // Of the bonus cards 5 and 6 only the first is owned, so the rate for owned cards counts once.
    cards[5] = std::make_shared<Card>(Card{.Id = 5, .StackCount = 2});
    EventMaster event;
    event.Id = 1;
    event.ReceptionCloseDate = Now.AddDays(1);
    auto extend = [&](int steps, int before) {
        return SlotBonusTimeMaster::GetExtendDate(event, steps, before, cards, Now);
    };
    // The percentage is the change from the normal rate. Without a step there is no rate at all,
    // which makes -100, and 1270 per mille makes 27.
    EXPECT_EQ(extend(0, 0).PointPercent, -100);
    EXPECT_EQ(extend(2, 0).PointPercent, 27); // 1200 + 50 + 2 × 10
    // Each step lasts 600 seconds and 30 more for each of the two stacks.
    EXPECT_EQ(extend(2, 0).EndDate, Now.AddSeconds(2 * 660));
    // One step was taken before, so these are steps 2 and 3. A row holds until the next
    // ExtendCount: step 2 still costs 10, step 3 costs 30.
    EXPECT_THAT(extend(2, 1).Stocks, ElementsAre(Pair(8, 40)));
    event.ReceptionCloseDate = Now.AddSeconds(700);
    // The first step reaches 660 seconds and the second would reach 1320. The close at 700 lies
    // between them, so the second step still counts but is cut short, and the other three are not
    // taken.
    EXPECT_EQ(extend(5, 0).Steps, 2);
    EXPECT_EQ(extend(5, 0).EndDate, event.ReceptionCloseDate);
}

// The second row adds no time, so going on would use up stock without ever coming closer to the
// end of the event. The count has to stop after step 1, even though 1'000 were asked for.
TEST_F(EventMasterTest, AnExtensionByNothingEndsTheList) {
    Fill<SlotBonusTimeMaster>(R"([{"EventId": 1, "ExtendCount": 1, "ExtendTime": 600, "StockId": 8, "StockAmount": 10},
                                  {"EventId": 1, "ExtendCount": 2, "ExtendTime": 0, "StockId": 8, "StockAmount": 10}])");
    EventMaster event;
    event.Id = 1;
    event.ReceptionCloseDate = Now.AddDays(1);
    EXPECT_EQ(SlotBonusTimeMaster::GetExtendDate(event, 1'000, 0, {}, Now).Steps, 1);
}

TEST_F(EventMasterTest, ConditionsAskForWhatAPlayerHas) {
    UserResponse player;
    player.Profile = std::make_shared<UserProfile>();
    player.Profile->Level.Value = 10;
    player.UnitLevels[2] = {5, 0};
    // This has to stand before the using enum below, which makes ClubItem name a category for the
    // rest of the function.
    player.Inventory.ClubItems[7] = std::make_shared<ClubItem>(ClubItem{.Id = 7, .Level = 3});
    // Episode 5 is unlocked but not read, which is not enough for a Story condition.
    player.Episodes = {{EpisodeCategory::Unit, 4, EpisodeStatus::ReadCompleted},
                       {EpisodeCategory::Unit, 5, EpisodeStatus::Unlocked}};
    player.Inventory.BonusDigRankLevel[3] = 6;
    auto isSatisfied = [&](ConditionCategory category, std::vector<int> value) {
        ConditionMaster condition;
        condition.Category = category;
        condition.Value = value;
        return condition.IsSatisfied(player, 100, std::array{31, 32});
    };
    using enum ConditionCategory;
    // Each category is tried with a value that is just met and one that is just missed. For
    // UnitLevel, unit 0 is met even with level 99, whereas unit 3, for which the player has no
    // level, fails at level 1.
    for (auto& [category, met, missed] :
         std::initializer_list<std::tuple<ConditionCategory, std::vector<int>, std::vector<int>>>{
             {UserLevel, {10}, {11}},
             {UnitLevel, {2, 5}, {2, 6}},
             {UnitLevel, {0, 99}, {3, 1}},
             {ClubItem, {7, 3}, {7, 4}},
             {Story, {1, 4}, {1, 5}},
             {EventPoint, {1, 100}, {1, 101}},
             {CharacterRank, {3, 6}, {3, 7}},
             {CardId, {32}, {33}}}) {
        EXPECT_TRUE(isSatisfied(category, met)) << ToText(category);
        EXPECT_FALSE(isSatisfied(category, missed)) << ToText(category);
    }
    // No condition is met by everyone, and Unreleased by nobody.
    EXPECT_TRUE(isSatisfied(None, {}));
    EXPECT_FALSE(isSatisfied(Unreleased, {}));
}

TEST_F(EventMasterTest, ShopsOpenWithTheirFirstOffer) {
    Fill<ExchangeItemMaster>(
        R"([{"Id": 1, "ExchangeId": 1, "RequiredStockId1": 5, "RequiredAmount1": 1, "StartDate": )" + Ticks(2) +
        R"(, "PreStartDate": )" + Ticks(-1) + R"(, "EndDate": )" + Ticks(3) +
        R"(}, {"Id": 2, "ExchangeId": 1, "RequiredStockId1": 6, "RequiredAmount1": 1, "StartDate": )" + Ticks(1) +
        R"(, "EndDate": )" + Ticks(9) + "}]");
    ExchangeMaster shop;
    shop.Id = 1;
    // The shop has no dates of its own. It opens with the earliest start, here the PreStartDate of
    // item 1, and closes with the latest end, that of item 2.
    EXPECT_EQ(shop.GetTerm(), std::pair(Now.AddDays(-1), Now.AddDays(9)));
    // Item 1 is already shown before its start, so its stock 5 is needed, while item 2 is not
    // shown yet. Being shown does not mean that it can be exchanged.
    EXPECT_THAT(shop.GetRequiredStocks(Now), ElementsAre(5));
    EXPECT_TRUE(ExchangeItemMaster::Get(1)->IsPreStart(Now));
    EXPECT_FALSE(ExchangeItemMaster::Get(1)->IsExchangeableTerm(Now));
    shop.Id = 2;
    // Without items there is no term, so the shop counts as closed.
    EXPECT_FALSE(IsValidTerm(shop, Now));
}

TEST_F(EventMasterTest, EventsChangeLoginBonuses) {
    Fill<LoginBonusMaster>(R"([{"Id": 1, "PositionId": 4, "StepUpShiftDays": [3, 7]}])");
    Fill<LoginBonusItemMaster>(R"([{"LoginBonusId": 1, "Sequence": 2, "RewardIds": [20], "Positions": [5, 6]},
                                   {"LoginBonusId": 1, "Sequence": 1, "RewardIds": [10], "IsHot": true}])");
    Fill<EventLoginBonusItemMaster>(R"([{"LoginBonusId": 1, "EventId": 9, "Sequence": 1, "RewardIds": [99]}])");
    Fill<LoginBonusPositionTemplateMaster>(R"([{"PositionId": 4, "Sequence": 1, "Positions": [7, 8]}])");
    auto bonus = LoginBonusMaster::Get(1);
    auto rewards = [&](int event) {
        std::vector<int> ids;
        for (auto& item : bonus->GetItems(event))
            ids.push_back(item->RewardIds.front());
        return ids;
    };
    // The rows are stored in reverse and come back by Sequence.
    EXPECT_THAT(rewards(0), ElementsAre(10, 20));
    // The event's row replaces only the item with the same Sequence; the second stays as it was.
    EXPECT_THAT(rewards(9), ElementsAre(99, 20));
    // The first item has no positions and takes them from the template with the bonus's PositionId
    // and its own Sequence. The second keeps its own.
    EXPECT_THAT(bonus->GetItems()[0]->GetPositions(), ElementsAre(7, 8));
    EXPECT_THAT(bonus->GetItems()[1]->GetPositions(), ElementsAre(5, 6));
    // Day 2 comes before the first step at day 3, which gives 0 and the index -1. Day 7 is the
    // second step, with the index 1.
    EXPECT_EQ(std::pair(bonus->GetStepUpDate(2), bonus->GetIndexOfStepUpDay(2)), std::pair(0, -1));
    EXPECT_EQ(std::pair(bonus->GetStepUpDate(7), bonus->GetIndexOfStepUpDay(7)), std::pair(7, 1));
}

// In a tutorial phase only its own gachas are valid, and outside of it only the others.
TEST_F(EventMasterTest, TheTutorialHasGachasOfItsOwn) {
    GachaMaster tutorial, normal;
    tutorial.Category = GachaCategory::Tutorial;
    tutorial.Id = 103;
    EXPECT_TRUE(normal.IsValidAboutTutorial(TutorialPhase::None));
    EXPECT_FALSE(tutorial.IsValidAboutTutorial(TutorialPhase::None));
    EXPECT_FALSE(normal.IsValidAboutTutorial(TutorialPhase::StartVersion2));
    EXPECT_TRUE(tutorial.IsValidAboutTutorial(TutorialPhase::StartVersion2));
    // Being a tutorial gacha is not enough, as the phase must fit too: 103 is valid in
    // StartVersion2 but not in Start.
    EXPECT_FALSE(tutorial.IsValidAboutTutorial(TutorialPhase::Start));
    EXPECT_TRUE(tutorial.IsTutorialUnit(3, TutorialPhase::StartVersion2));
}

} // namespace
