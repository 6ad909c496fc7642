/*
 * Checks what songs, charts and rating seasons say about themselves: who owns a song, which jacket
 * it shows, how a medley is cut, which achievements a play completes and which rank a rating
 * reaches. Terms are measured from one fixed moment instead of the clock, so results do not change
 * with the day of the run. Tests either build a record in memory and change single fields, or fill
 * master tables and look rows up.
 */
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/masters/RatingMaster.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;

namespace {

const DateTime Now(2026, 5, 1);

// Gives a moment, in days from Now, as text that can be spliced into the JSON of a table.
std::string Ticks(int days) { return std::to_string(Now.AddDays(days).Ticks()); }

class MusicMasterTest : public TableTest {
  protected:
    MusicMasterTest() { Fill<CommonValueMaster>(R"([{"Type": "VanticLessonChartId", "Value": 95}])"); }

    // The song is an Original within its term, from a day before Now to a day after, so a test
    // changes only the field it is about.
    static MusicMaster MakeMusic(MusicCategory category = MusicCategory::Original) {
        MusicMaster music;
        music.Id = 7;
        music.Name = "Song";
        music.Category = category;
        music.StartDate = Now.AddDays(-1);
        music.EndDate = Now.AddDays(1);
        return music;
    }

    // Starts without songs, so ownership in the first checks comes from the song's own fields.
    UserResponse player;
};

TEST_F(MusicMasterTest, DependsOnOwnershipAndTerm) {
    Fill<EpisodeMaster>(R"([{"Category": "Unit", "Id": 3, "Title": "Rain", "EndDate": )" + Ticks(5) + "}]");
    // Each call changes a fresh song, so changes do not pile up. The player is shared between
    // calls.
    auto isOwned = [&](auto change) {
        MusicMaster music = MakeMusic();
        change(music);
        return music.IsOwnedBy(player, Now);
    };
    EXPECT_TRUE(isOwned([](auto&) {}));
    EXPECT_FALSE(isOwned([](auto& music) { music.Category = MusicCategory::Cover; }));
    EXPECT_FALSE(isOwned([](auto& music) { music.IsLimitedUnlock = true; }));
    EXPECT_FALSE(isOwned([](auto& music) {
        music.UnlockEpisodeCategory = EpisodeCategory::Unit;
        music.UnlockEpisodeId = 3;
    }));
    // A free term lends a Cover to players who lack it, and its end is inclusive: it ends exactly
    // at Now and still counts.
    EXPECT_TRUE(isOwned([](auto& music) {
        music.Category = MusicCategory::Cover;
        music.FreeStartDate = Now.AddDays(-1);
        music.FreeEndDate = Now;
    }));
    // Has to come after the other checks, since from here on the player owns song 7 in each call.
    player.Inventory.Musics.insert(7);
    EXPECT_TRUE(isOwned([](auto& music) { music.Category = MusicCategory::Cover; }));
}

TEST_F(MusicMasterTest, HidesItsJacketOutsideOfItsTerm) {
    MusicMaster music = MakeMusic();
    EXPECT_EQ(music.GetTexturePath(Now), "music_jacket/music_jacket_0000007.jpg");
    EXPECT_EQ(music.GetTexturePath(Now.AddDays(-2)), "music_jacket/music_jacket_expired.jpg");
    // The flag matters only before the start: two days early the jacket is hidden instead of
    // expired, while after the end it is expired even with the flag.
    EXPECT_EQ(music.GetTexturePath(Now.AddDays(-2), true), "music_jacket/music_jacket_hidden.jpg");
    EXPECT_EQ(music.GetTexturePath(Now.AddDays(2), true), "music_jacket/music_jacket_expired.jpg");

    Fill<MusicOverwriteMaster>(R"([{"Id": 1, "MusicId": 7, "Name": "Old", "JacketPath": "old.jpg", "EndDate": )" +
                               Ticks(1) + R"(}, {"Id": 2, "MusicId": 7, "Name": "New", "EndDate": )" + Ticks(1) + "}]");
    // Both rows are still valid, and the later one wins.
    EXPECT_EQ(music.GetOverwriteData(Now)->Name, "New");
    // The winning row names no jacket, so the song's own is used, not old.jpg of the row that
    // lost.
    EXPECT_EQ(music.GetTexturePath(Now, false, true), "music_jacket/music_jacket_0000007.jpg");
    // Once both rows have ended, the data falls back to the song itself, so the result can be
    // dereferenced here too.
    EXPECT_EQ(music.GetOverwriteData(Now.AddDays(2))->Name, "Song");
}

TEST_F(MusicMasterTest, MedleysOfSomeSongsHaveAMixOfTheirOwn) {
    Fill<MusicMaster>(R"([{"Id": 1}, {"Id": 2}, {"Id": 3}])");
    Fill<MusicMixMaster>(R"([{"MusicId": 1, "Section": "Begin", "StartTime": 10}, {"MusicId": 2, "Section": "Middle"},
                             {"MusicId": 2, "Section": "End", "StartTime": 20}, {"MusicId": 3, "Section": "End"}])");
    // The rows are stored against their Order: the hidden mix is song 2, then song 1. Only that
    // sequence may find it.
    Fill<MusicHiddenMixMaster>(R"([{"Id": 5, "Order": 2, "MusicId": 1, "StartTime": 51},
                                   {"Id": 5, "Order": 1, "MusicId": 2, "StartTime": 52}])");
    auto mix = [](std::vector<int> ids) {
        std::vector<std::pair<int, float>> parts;
        for (auto& part : MusicMixMaster::CreateMixListWithHidden(GetRows<MusicMaster>(ids)))
            parts.emplace_back(part->MusicId, part->StartTime);
        return parts;
    };
    // The reverse sequence gets the usual mix: the first song gives its Begin and the last its
    // End, so the Middle of song 2 is passed over.
    EXPECT_THAT(mix({1, 2}), ElementsAre(std::pair(1, 10.f), std::pair(2, 20.f)));
    EXPECT_THAT(mix({2, 1}), ElementsAre(std::pair(2, 52.f), std::pair(1, 51.f)));
    EXPECT_THAT(mix({3, 2}), ElementsAre(std::pair(2, 20.f))); // nothing begins with the third
}

TEST_F(MusicMasterTest, ListsTheAchievementsOfAPlay) {
    Fill<ChartAchieveMaster>(R"([{"Id": 1, "Type": "Score", "Value": 4}, {"Id": 1, "Type": "Combo", "Value": 5},
                                 {"Id": 1, "Type": "ClearCount", "Value": 2}, {"Id": 2, "Type": "Combo", "Value": 1}])");
    ChartMaster chart;
    chart.AchieveId = 1;
    // Returns the states in table order. A null before stands for a chart without an earlier
    // result.
    auto states = [&](const ClearInfo* before, const ClearInfo* after) {
        std::vector<AchieveState> all;
        for (auto& info : chart.GetAchieves(before, after))
            all.push_back(info.State);
        return all;
    };
    using enum AchieveState;
    const ClearInfo good{.ClearCount = 1, .ScoreRank = ScoreRank::S};
    const ClearInfo better{.ClearCount = 2, .ScoreRank = ScoreRank::SS, .ComboRank = ComboRank::S};
    EXPECT_THAT(states(nullptr, &good), ElementsAre(JustComplete, None, None));
    // Score was reached by the earlier result, so it is no longer new. Combo rank S still falls
    // short of value 5, and the second clear meets ClearCount 2.
    EXPECT_THAT(states(&good, &better), ElementsAre(Completed, None, JustComplete));
}

TEST_F(MusicMasterTest, WritesLevels) {
    ChartMaster chart;
    // Any fraction becomes a plus, so 9.7 is written as 9+. As a float 9.7 lies slightly below its
    // decimal value, yet must give 97 tenths.
    for (auto [level, text, tenths] : {std::tuple(12.f, "12", 120), {12.5f, "12+", 125}, {9.7f, "9+", 97}}) {
        chart.Level = level;
        EXPECT_EQ(chart.LevelText(), text);
        EXPECT_EQ(chart.NormalizedLevel(), tenths);
    }
}

TEST_F(MusicMasterTest, RatesSeasons) {
    Fill<RatingMaster>(R"([{"Id": 1}, {"Id": 2, "VaryByMileage": true}, {"Id": 3, "Ratings": [2, 9]}])");
    Fill<RatingRewardMaster>(
        R"([{"Id": 1, "RatingId": 2, "RankId": 2, "RequireRating": 100}, {"Id": 2, "RatingId": 2, "RankId": 3, "RequireRating": 200},
            {"Id": 3, "RatingId": 2, "RankId": 3, "RequireRating": 150, "MileageRank": "Gold"},
            {"Id": 4, "RatingId": 3, "RankId": 4, "RequireRating": 5}])");
    // Season 2 varies by mileage: 160 misses the usual 200 for rank 3 but meets the 150 for Gold.
    // Below the first requirement the rank is 1. Season 3 does not vary, so a Gold player gets the
    // reward that names no mileage rank.
    auto rank = [](int season, int value, MileageRank mileage) {
        return RatingMaster::GetRatingRank(*RatingMaster::Get(season), value, mileage);
    };
    EXPECT_EQ(rank(2, 99, MileageRank::Normal), 1);
    EXPECT_EQ(rank(2, 160, MileageRank::Normal), 2);
    EXPECT_EQ(rank(2, 160, MileageRank::Gold), 3);
    EXPECT_EQ(rank(3, 160, MileageRank::Gold), 4);
    EXPECT_EQ(RatingMaster::Get(1)->IncludingRatings(Now).size(), 1u);
    // The list names seasons 2 and 9, but 9 has no row and is dropped.
    EXPECT_EQ(RatingMaster::Get(3)->IncludingRatings(Now).size(), 1u);
}

} // namespace
