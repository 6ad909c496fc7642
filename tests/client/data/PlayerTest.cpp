/*
 * Checks the static player data and the calculations that rest on it and on the master tables:
 * stocks, stories, favorites, gauges, bond levels, skills, ratings, song orders and the draws of a
 * growth event. The fixture prepares save data and an empty player, and a test fills just the
 * tables it needs. Updates go through Player, which stores them, notes some in save data and
 * announces changes with the next frame. Much of the rest is checked by calling functions with
 * small tables whose results can be worked out by hand.
 */
#include "client/data/player/Player.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/music/ChartModel.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/music/SongListGenerator.h"
#include "client/data/player/ChapterSelectableEpisode.h"
#include "client/data/player/ExpGaugeModel.h"
#include "client/data/player/PlayerSaveData.h"
#include "client/data/player/RatingDetails.h"
#include "client/data/player/SkillParameter.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "framework/serializers/JsonUtilitySerializer.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/LiveSEMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "tests/shared/TableTest.h"

using namespace Zav;
using testing::ElementsAre;
using testing::Pair;

namespace {

class PlayerTest : public TableTest {
  protected:
    PlayerTest() {
        Zarodor::SaveData::SaveDataManager::SetCipherFromConfig();
        Zarodor::SaveData::SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();
        Player::SetData(std::make_shared<UserResponse>());
        Player::Edit().Profile = std::make_shared<UserProfile>();
    }
    // The player data is static, so it is cleared for the next test.
    ~PlayerTest() override { Player::SetData(nullptr); }
};

TEST_F(PlayerTest, RecordsThatDiamondsWereSpent) {
    // Stocks 1, 4 and 5 are diamonds, 50 + 20 + 3 = 73, and 99 isn't one. With true as second
    // argument, asking for the absent stock 2 gives the sum of 4 and 5, 23.
    Player::UpdateStocks({{1, 50}, {4, 20}, {5, 3}, {99, 7}});
    EXPECT_EQ(Player::GetDiamondNum(), 73);
    EXPECT_EQ(Player::GetStockNum(2), 0);
    EXPECT_EQ(Player::GetStockNum(2, true), 23);
    // Stock 99 falls but holds no diamonds, and stock 1 grows, so no spending is recorded.
    Player::UpdateStocks({{99, 1}, {1, 60}});
    EXPECT_FALSE(NextMileageCheckSaveData::Load().HasUseDiamondRecord());

    // The answer names stock 4 alone: its fall from 20 to 10 is the spending, and stock 5 keeps
    // its 3, which makes 13.
    Inventory answer;
    answer.Stocks[4] = 10;
    answer.Musics = {5};
    Player::UpdateInventory(answer);
    EXPECT_TRUE(NextMileageCheckSaveData::Load().HasUseDiamondRecord());
    EXPECT_EQ(Player::GetPaidDiamondNum(), 13);
    EXPECT_TRUE(Player::Data()->Inventory.Musics.contains(5));
}

TEST_F(PlayerTest, AnnouncesChangesOnceAFrame) {
    // Lets the announcement of the fixture's own changes pass before the subscription, so that it
    // isn't counted.
    application.RunFrame();
    int changes = 0;
    const Disposing listening = Player::OnChange().Subscribe([&] { ++changes; });
    Player::UpdateStocks({{1, 50}});
    Player::Edit().Profile->Nickname = "Ilka";
    Player::UpdateNotifications({{NotificationType::Present, 2}});
    EXPECT_EQ(changes, 0);
    application.RunFrame();
    EXPECT_EQ(changes, 1);
    application.RunFrame();
    EXPECT_EQ(changes, 1);
    Player::UpdateNotifications({{NotificationType::Present, 3}});
    application.RunFrame();
    EXPECT_EQ(changes, 2);
}

TEST_F(PlayerTest, StoresEpisodesOnlyWhenTheyAreUpdated) {
    // Asking for a missing episode returns one without adding it to the player's list.
    EXPECT_EQ(Player::GetOrCreateEpisode(EpisodeCategory::Event, 7).Status, EpisodeStatus::Unlocked);
    EXPECT_TRUE(Player::Data()->Episodes.empty());
    Player::UpdateEpisode({EpisodeCategory::Event, 7, EpisodeStatus::Unlocked});
    Player::UpdateEpisode({EpisodeCategory::Event, 7, EpisodeStatus::ReadCompleted});
    EXPECT_EQ(Player::Data()->Episodes.size(), 1u);
    EXPECT_TRUE(Player::IsEpisodeRead(EpisodeCategory::Event, 7));
    EXPECT_EQ(ReadEpisodeSaveData::Load().EpisodeID, 7);
}

TEST_F(PlayerTest, ShowsStoriesAsFarAsTheyAreOpen) {
    const DateTime now = DateTimeHelper::Now();
    auto ticks = [&](int days) { return std::to_string(now.AddDays(days).Ticks()); };
    Fill<ConditionMaster>(R"([{"Id": 1, "Category": "EventPoint", "Value": [1, 100]}])");
    std::string rows;
    // Each row starts with a comma and a space, which substr(2) drops from the first. Story 4
    // began 50 days ago, before the event's start two days ago, and so is unlocked without the 100
    // points.
    for (int id : {1, 2, 3, 4})
        rows += Format(R"(, {{"Category": "Event", "Id": {0}, "ConditionIds": [1], "StartDate": {1}, "EndDate": {2}}})",
                       id, ticks(id == 4 ? -50 : -1), ticks(9));
    Fill<EpisodeMaster>("[" + rows.substr(2) + "]");
    Fill<EventEpisodeMaster>(
        R"([{"Id": 4, "EventId": 7, "ChapterNumber": 4}, {"Id": 1, "EventId": 7, "ChapterNumber": 1},
                                 {"Id": 2, "EventId": 7, "ChapterNumber": 2}, {"Id": 3, "EventId": 7, "ChapterNumber": 3}])");
    Fill<EventMaster>(R"([{"Id": 7, "StartDate": )" + ticks(-2) + R"(, "EndDate": )" + ticks(9) + "}]");
    auto show = [](int points) {
        std::vector<std::pair<int, EpisodeStatus>> shown;
        auto rows = EventMaster::Get(7)->GetEpisodes();
        auto episodes = GetEventEpisodes({rows.begin(), rows.end()}, points, EventMaster::Get(7));
        EXPECT_EQ(episodes.All.back().Status, EpisodeStatus::Unlocked) << "older than the event";
        for (auto& episode : episodes.Display)
            shown.emplace_back(episode.ToEpisode().Id, episode.Status);
        return shown;
    };
    using enum EpisodeStatus;
    // The display ends with the first locked story: with 99 points that is story 1, with 100 it is
    // story 2, which stays locked until story 1 is read.
    EXPECT_THAT(show(99), ElementsAre(Pair(1, Locked)));
    EXPECT_THAT(show(100), ElementsAre(Pair(1, Unlocked), Pair(2, Locked)));
    Player::Edit().Episodes = {{EpisodeCategory::Event, 1, ReadCompleted}};
    EXPECT_THAT(show(100), ElementsAre(Pair(1, ReadCompleted), Pair(2, Unlocked), Pair(3, Locked)));
}

TEST_F(PlayerTest, PutsSongsIntoFavoriteLists) {
    std::vector<std::pair<int, std::string>> named;
    auto listening = Player::OnUpdateMusicFavoriteDeckName().Subscribe([&](auto& name) { named.push_back(name); });
    Player::UpdateMusicFavoriteDeck(1, {true, false, true, false});
    Player::UpdateMusicFavoriteDeck(2, {true, false, false, false});
    // The flags stand for the lists in order. Song 1 is taken out and added again at the end, so
    // the first list reads 2, 1.
    Player::UpdateMusicFavoriteDeck(1, {true, true, false, false});
    Player::UpdateMusicFavoriteDeckName(1, "Dance");
    EXPECT_THAT(Player::Data()->MusicFavoriteDecks.at(0).MusicIds, ElementsAre(2, 1));
    EXPECT_TRUE(Player::IsFavorite(1, 1) && !Player::IsFavorite(2, 1) && !Player::IsFavorite(9, 1));
    EXPECT_TRUE(Player::IsFavorite(2) && !Player::IsFavorite(3));
    EXPECT_THAT(named, ElementsAre(Pair(1, "Dance")));
}

TEST_F(PlayerTest, ReplacesSoundsThatHaveExpired) {
    const std::string until = std::to_string(DateTimeHelper::Now().AddDays(1).Ticks());
    Fill<LiveSEPackMaster>(R"([{"Id": 1, "EndDate": )" + until + R"(}, {"Id": 2, "EndDate": 5}])");
    Fill<LiveSEMaster>(
        R"([{"Id": 10, "LiveSEPackId": 1, "Category": "Tap1"}, {"Id": 11, "LiveSEPackId": 1, "Category": "Tap2"},
                           {"Id": 20, "LiveSEPackId": 2, "Category": "Tap1"}])");
    OrderedMap<LiveSECategory, int> sounds{{LiveSECategory::Tap1, 20}};
    // Pack 2 has ended, so sound 20 gives way to 10 of the running pack, and the missing Tap2 is
    // filled with 11. The result tells whether anything was changed, hence false on the second
    // call.
    EXPECT_TRUE(Player::ValidateAvailableLivSEs(sounds));
    EXPECT_THAT(sounds, ElementsAre(Pair(LiveSECategory::Tap1, 10), Pair(LiveSECategory::Tap2, 11)));
    EXPECT_FALSE(Player::ValidateAvailableLivSEs(sounds));
}

TEST_F(PlayerTest, FillsGauges) {
    // Total experience at which a level begins, such as 100 for level 2. Levels 3 and 4 share the
    // total 300, and the lack of a value past 4 marks the highest level.
    const LevelToExp table = [](int level) -> std::optional<int> {
        return level <= 4 ? std::optional(std::array{0, 0, 100, 300, 300}[size_t(level)]) : std::nullopt;
    };
    struct Case {
        Level level;
        float progress;
        int next;
    };
    // Progress is the share of the current level: (299 - 100) / (300 - 100) = 0.995. Beyond the
    // next total it stops at 0.999 while the rest goes negative, 300 - 500 = -200. A level without
    // width gives 0, and the highest one is full.
    for (auto& [level, progress, next] : std::initializer_list<Case>{{{1, 50}, 0.5f, 50},
                                                                     {{2, 299}, 0.995f, 1},
                                                                     {{2, 500}, 0.999f, -200},
                                                                     {{3, 300}, 0, 0},
                                                                     {{4, 300}, 1, 0}}) {
        ExpGaugeModel gauge(level, table);
        EXPECT_FLOAT_EQ(gauge.Progress, progress) << level.Value;
        EXPECT_EQ(gauge.ExpToNextLevel, next) << level.Value;
    }
    // The total is interpolated, not the rest: halfway from 50 to 250 it is 150, which leaves 300
    // - 150 = 150. At the end the gauge stands at 2 + (250 - 100) / 200 = 2.75.
    const ExpDiffModel gain({1, 50}, {2, 250}, table);
    EXPECT_TRUE(gain.IsLevelUp());
    EXPECT_EQ(gain.GetExp(), 200);
    EXPECT_EQ(gain.LerpExpToNextLevel(0), 50);
    EXPECT_EQ(gain.LerpExpToNextLevel(0.5f), 150); // at 150 the second level has begun
    EXPECT_FLOAT_EQ(gain.Lerp(&ExpGaugeModel::LevelAndProgress, 1), 2.75f);
}

TEST_F(PlayerTest, BondLevelsContinueBeyondTheTable) {
    auto rows = [](std::vector<int> affections) {
        std::vector<CardAffectionRewardMaster::Row> rows;
        for (int affection : affections) {
            auto row = std::make_shared<CardAffectionRewardMaster>();
            row->Affection = affection;
            rows.push_back(row);
        }
        return rows;
    };
    // The last entry is a step, the others are totals: level 3 needs 30 + 20 = 50 and each further
    // one 20 more, so level 5 begins at 90 and 95 is still within it.
    const auto table = rows({10, 30, 20});
    for (auto [affection, level] : {std::pair(0, 0), {9, 0}, {10, 1}, {29, 1}, {30, 2}, {49, 2}, {50, 3}, {95, 5}})
        EXPECT_EQ(GetLevelFromAffection(table, affection), level) << affection;
    for (int level = 0; level < 6; ++level)
        EXPECT_EQ(GetLevelFromAffection(table, GetAffectionFromLevel(table, level)), level);
    // With fewer than two rows, or with a step of 0, no level can be worked out and the result is
    // 0.
    for (auto& broken : {rows({}), rows({10}), rows({10, 0})})
        EXPECT_EQ(GetLevelFromAffection(broken, 1000), 0);
    // Going from 1 to 4 earns levels 2, 3 and 4. Level 4 lies beyond the table, so it takes the
    // last row again and is paired with true.
    auto rewards = GetLevelUpRewards(table, 1, 4);
    ASSERT_EQ(rewards.size(), 3u);
    EXPECT_EQ(rewards[0], std::pair(false, table[1]));
    EXPECT_EQ(rewards[2], std::pair(true, table[2]));
}

TEST_F(PlayerTest, SkillsGrowWithTheirLevelAndWithFriends) {
    Fill<UnitMaster>(R"([{"Id": 1, "ShortName": "Lanterns"}, {"Id": 2}])");
    Fill<CharacterMaster>(R"([{"Id": 1, "IdHistories": [1], "UnitId": 1}, {"Id": 2, "IdHistories": [2], "UnitId": 1},
                              {"Id": 3, "IdHistories": [3], "UnitId": 2}])");
    Fill<CardMaster>(R"([{"Id": 10, "CharacterId": 1, "SkillId": 5, "RarityId": 4, "AttributeId": 1},
                         {"Id": 20, "CharacterId": 2, "AttributeId": 2}, {"Id": 30, "CharacterId": 3, "AttributeId": 2}])");
    Fill<SkillExpMaster>(R"([{"Level": 1, "RarityId": 4}, {"Level": 5, "RarityId": 4}])");
    Fill<SkillMaster>(R"([{"Id": 5, "MinSeconds": 4, "MaxSeconds": 8, "MinRecoveryValue": 100, "MaxRecoveryValue": 300,
                           "ScoreUpRate": 10, "UnitBonusRates": [5, 20]}, {"Id": 6, "ComboSupportCount": 2}])");
    // Level 3 lies halfway between 1 and 5, the highest in the table, so the ranges give 100 + 200
    // / 2 = 200 and 4 + 4 / 2 = 6 seconds.
    Card card{.Id = 10, .SkillLevel = {3, 0}};
    const SkillParameter alone(card);
    EXPECT_EQ(alone.Values.RecoveryValue, 200);
    EXPECT_EQ(alone.Seconds, 6);
    EXPECT_EQ(alone.Values.ScoreUpRate, 10);
    // Cards 10 and 20 are both of unit 1, so the larger bonus applies, 10 + 20 = 30. With card 30
    // of another unit among them the smaller one remains, 10 + 5, and without card 20 there is
    // none.
    EXPECT_EQ(SkillParameter(card, std::array{10, 20}).Values.ScoreUpRate, 30);
    EXPECT_EQ(SkillParameter(card, std::array{10, 20, 30}).Values.ScoreUpRate, 15);
    EXPECT_EQ(SkillParameter(card, std::array{10, 30}).Values.ScoreUpRate, 10);
    EXPECT_EQ(alone.Description(), "Restores 200 Tension\nScore 10% UP (6 sec.)\n"
                                   "Score 5% UP with members of Lanterns, 20% UP when all match");
    EXPECT_THAT(alone.GetSkillNames(), ElementsAre("Score UP", "Restore \nTension", "Unit Match"));
    EXPECT_EQ(alone.GetSugorokuSkillValueText("Unit Match"), "5%(20％)");

    card.OverwriteParameter = CardOverwriteParameter{.SkillId = 6};
    EXPECT_EQ(SkillParameter(card).Values.ComboSupportCount, 2);
    // A skill given explicitly wins over the one the card was overwritten with, and skill 5 has no
    // combo support.
    EXPECT_EQ(SkillParameter(card, {}, 5).Values.ComboSupportCount, 0);
}

TEST_F(PlayerTest, TheRatingOverAllSeasonsHasThatOfEach) {
    Fill<RatingMaster>(
        R"([{"Id": 1}, {"Id": 2, "EndDate": 900000000000000000}, {"Id": 3, "EndDate": 900000000000000000}])");
    // Asked for rating 1, which has no songs of its own, the function answers with the ended
    // seasons 2 and 3 by id. Song 1 has two charts, and just the better one, 11, appears.
    Fill<RatingMusicMaster>(R"([{"RatingId": 2, "MusicId": 1}, {"RatingId": 3, "MusicId": 2}])");
    Fill<ChartMaster>(
        R"([{"Id": 11, "MusicPrimaryKey": 1}, {"Id": 12, "MusicPrimaryKey": 1}, {"Id": 21, "MusicPrimaryKey": 2}])");
    for (auto [chartId, score] : {std::pair(11, 90'000), {12, 60'000}, {21, 30'000}}) {
        auto& record = Player::Edit().ChartClearInfos[chartId] = std::make_shared<ClearInfo>();
        record->SoloScore = score;
        record->ClearRank = ClearRank::Normal;
    }
    auto details = GetRatingDetailsAsync(RatingMaster::Get(1));
    ASSERT_TRUE(details.IsDone());
    // The task is already done, so its result can be read from the awaiter without a coroutine.
    EXPECT_THAT(details.operator co_await().await_resume(),
                ElementsAre(Pair(2, ElementsAre(Pair(11, 30))), Pair(3, ElementsAre(Pair(21, 10)))));
}

TEST_F(PlayerTest, TheOrderOfSongsSurvivesNewTables) {
    Fill<MusicMaster>(
        R"([{"Id": 1, "Name": "Zebra", "ReadName": "c"}, {"Id": 2, "Name": "alpha"}, {"Id": 3, "Name": "Beta"}])");
    auto indexes = [] {
        return std::array{MusicNameOrder::NameIndex(1), MusicNameOrder::NameIndex(2), MusicNameOrder::NameIndex(3)};
    };
    auto sorting = MusicNameOrder::SortAndAssignStaticAsync();
    // The table is swapped while the sorting of the old one may still run. The new names order as
    // Beta, gamma, Zebra; the old table would put song 2, alpha, first.
    Fill<MusicMaster>(R"([{"Id": 3, "Name": "Beta"}, {"Id": 2, "Name": "gamma"}, {"Id": 1, "Name": "Zebra"}])");
    EXPECT_THAT(indexes(), ElementsAre(2, 1, 0));
    // Gives the old sorting up to 100 frames to finish, so that a late result would show and the
    // test can't hang.
    for (int i = 0; i < 100 && !sorting.IsDone(); ++i)
        application.RunFrame();
    EXPECT_THAT(indexes(), ElementsAre(2, 1, 0)); // and not those of the old table
}

TEST_F(PlayerTest, FindsTheOrderThatMixesBest) {
    Fill<MusicMaster>(R"([{"Id": 1, "OpenKey": "1d", "UnitId": 1}, {"Id": 2, "OpenKey": "7d", "UnitId": 2},
                          {"Id": 3, "OpenKey": "2d", "UnitId": 1}, {"Id": 4, "OpenKey": "6d", "UnitId": 2}])");
    std::string mixes;
    for (auto [id, bpm] : {std::pair(1, 120), {3, 122}, {4, 160}, {2, 160}})
        for (std::string section : {"Begin", "Middle", "End"})
            mixes += Format(R"(, {{"MusicId": {0}, "Section": "{1}", "StartTimeBpm": {2}, "EndTimeBpm": {2}}})", id,
                            section, bpm);
    Fill<MusicMixMaster>("[" + mixes.substr(2) + "]");
    auto ids = [](const std::vector<MusicMaster::Row>& musics) {
        std::vector<int> ids;
        for (auto& music : musics)
            ids.push_back(music->Id);
        return ids;
    };
    auto all = MusicMaster::GetList().ToList();
    // Songs 1 and 3 are close in key and tempo, as are 2 and 4, so each pair stays together and
    // the jump from 122 to 160 occurs once.
    EXPECT_THAT(ids(SongListGenerator::Generate(all)), ElementsAre(1, 3, 2, 4));
    // Songs already in the list aren't repeated, so the result falls short of 4 when the
    // candidates run out.
    EXPECT_THAT(ids(SongListGenerator::FillSongList({all[0]}, {all[0], all[2]}, 4)), ElementsAre(1, 3));
    EXPECT_EQ(SongListGenerator::FillSongList({}, all, 3).size(), 3u);
}

TEST_F(PlayerTest, EveryRunOfAGrowthEventDrawsItsOpponentsOnce) {
    Fill<UnitMaster>(R"([{"Id": 1}, {"Id": 2}, {"Id": 3}, {"Id": 4}, {"Id": 5}, {"Id": 6}])");
    // Units 3 and 5 are left without a member, so they are the only possible draws.
    const std::vector members = {UnitMaster::Get(1), UnitMaster::Get(2), UnitMaster::Get(4), UnitMaster::Get(6)};
    const std::array blocks = {1, 2, 3, 4, 5, 6, 7, 8};
    EventGrowthSaveData save;
    EXPECT_EQ(save.GetRandomEnemyImageId(GrowthEnemyType::Normal, 3), 1) << "nothing was drawn yet";
    save.TrySetAndSaveRandomEnemyImageId(blocks, members);

    const EventGrowthSaveData saved = EventGrowthSaveData::Load();
    const auto drawn = saved.RandomEnemyImageIds();
    EXPECT_EQ(drawn.size(), blocks.size());
    EXPECT_TRUE(std::ranges::all_of(drawn, [](int id) { return id == 3 || id == 5; })) << "from units of no member";
    // Draws are kept once made: this call changes nothing, and the loop below still finds the ids
    // loaded earlier.
    save.TrySetAndSaveRandomEnemyImageId(blocks, {});
    EXPECT_EQ(save.RandomEnemyImageIds().size(), blocks.size());
    // Sequences count from 1, so 8 reads drawn[7]; 0 gives the first draw too, and 9, past the
    // end, falls back to 1. For the Collabo type the draws aren't used and the result is 0.
    for (auto [type, sequence, expected] : {std::tuple(GrowthEnemyType::Normal, 0, drawn[0]),
                                            {GrowthEnemyType::Normal, 8, drawn[7]},
                                            {GrowthEnemyType::Normal, 9, 1},
                                            {GrowthEnemyType::Collabo, 2, 0}})
        EXPECT_EQ(save.GetRandomEnemyImageId(type, sequence), expected) << sequence;
}

} // namespace
