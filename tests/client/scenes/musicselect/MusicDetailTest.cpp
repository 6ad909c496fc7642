/*
 * Checks what is worked out and shown around a single song: the ranking among friends, the bands
 * of the spectrum, the tags and the rating of a season. The calculations are called directly with
 * small tables made for the purpose. The tests of tags and seasons that concern the screen run
 * against the local server, with one call failing or answering late, and look at what the player
 * may still press.
 */
#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/data/player/UserRatingModel.h"
#include "client/scenes/musicselect/FriendScoreComparisonPopup.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/musicselect/rating/LiveRatingPresenter.h"
#include "client/ui/music/MusicSpectrumView.h"
#include "shared/masters/RatingRewards.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using MusicDetailTest = GameFixture;

// Without a score the entry has no ClearInfo at all, which is different from a score of 0.
UserClearInfo Entry(int id, std::optional<int> score, FriendStatus status = FriendStatus::Friend) {
    UserClearInfo entry{std::make_shared<UserProfile>(), nullptr, status};
    entry.Profile->Id = id;
    if (score)
        entry.ClearInfo = std::make_shared<ClearInfo>(ClearInfo{.SoloScore = *score});
    return entry;
}

// The 900 comes first. Three entries share 500 and rank 2: the player (1), then the favourite (4),
// then the other friend (3). The friend without a score is last with rank 5, because four entries
// stand before them.
TEST(FriendScoresTest, TiesShareARankWithThePlayerFirstAndFavoritesNext) {
    const auto entries =
        OrderFriendScores({Entry(2, {}), Entry(3, 500), Entry(4, 500, FriendStatus::FavoriteFriend), Entry(5, 900)},
                          Entry(1, 500), ScoreViewType::Score);
    std::vector<std::pair<int64_t, int>> ranks;
    for (const auto& row : RankFriendScores(entries, ScoreViewType::Score))
        ranks.emplace_back(row.UserProfile->Id, row.Rank);
    EXPECT_EQ(ranks, (decltype(ranks){{5, 1}, {1, 2}, {4, 2}, {3, 2}, {2, 5}}));
}

TEST(MusicSpectrumTest, BandsWidenTowardsTheTop) {
    std::array<float, 16> input;
    std::ranges::generate(input, [value = 0.0f]() mutable { return value++; });
    std::array<float, 2> output;
    MusicSpectrumView::SplitBandsOnLogScale(input, output);
    // The input is 0 to 15. Two equal halves would give the means 3.5 and 11.5; the lower 1.5 and
    // 9.0 show that the first band is narrow and the second wide.
    EXPECT_EQ(output, (std::array{1.5f, 9.0f}));
}

TEST_F(MusicDetailTest, TagsOfAnotherSongCannotBePressed) {
    Open<SingleMusicSelectPresenter>();
    Do({"tap \"Slow Boats Home\"", "tap TagViewContainer/OpenButton", "expect TagViewContainer/\"Laid-back\""});
    // The failure strikes when the second song is chosen, while the tags of the first are on show.
    // They have to be disabled until tags that fit the song are there again, and the last step
    // shows that a later attempt loads them.
    FailCall("GetTagsAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetTagsAsync");
    Do({"tap \"Saltwater Signal\"", "tap Popup/\"OK\"", "disabled TagViewContainer/First"});
    Do({"tap \"Slow Boats Home\"", "enabled TagViewContainer/First"});
    Do({"tap \"Saltwater Signal\"", "expect TagViewContainer/\"Groovy\""});
}

TEST_F(MusicDetailTest, TheDailyLimitKeepsEditModeOff) {
    Open<SingleMusicSelectPresenter>();
    // The limit is met on asking to edit, before anything is changed. A missing cancel button
    // shows that the edit mode was not entered.
    FailCall("ConfirmEditTagAsync", ApiStatusCode::DailyLimitExceed);
    Do({"tap TagViewContainer/OpenButton", "tap TagViewContainer/EditButton", "expect \"edit limit\"",
        "tap Popup/\"OK\"", "absent TagViewContainer/CancelButton"});
}

TEST_F(MusicDetailTest, OnlyTheBestChartsOfTheBestSongsCount) {
    using enum RatingCalculateStatus;
    // Only the two best songs count towards this season.
    OverrideRows<RatingMaster>(R"({"Id": 13, "MusicNumber": 2})");
    const auto season = RatingMaster::Get(13);
    // 1100011 and 1100013 are charts of one song, so the 50 gives way to the 200. With 300 from
    // 1100042 that makes 500, and the 100 of the third song is left out.
    const RatingDetails details{{13, {{1100011, 50}, {1100013, 200}, {1100042, 300}, {1100052, 100}}}};
    // The start date is already inside the season. The end date is outside, so there the statuses
    // are the final ones.
    for (const auto& [now, counts, rests] : {std::tuple(season->StartDate, Calculating, NotCalculatedYet),
                                             {season->EndDate, Calculated, NeverCalculated}}) {
        const auto rows = GetRatingRows(*season, details, now);
        std::vector<std::pair<int, RatingCalculateStatus>> listed;
        for (const auto& row : rows)
            listed.emplace_back(row.Chart->Id, row.CalculateStatus);
        EXPECT_EQ(listed,
                  (decltype(listed){
                      {1100042, counts}, {1100013, counts}, {1100052, rests}, {1100071, rests}, {1100081, rests}}));
        EXPECT_EQ(SumRatingRows(*season, rows), 500);
    }
}

TEST_F(MusicDetailTest, ARatingSeasonSkipsARemovedSong) {
    // No song has this id. The season's list has to keep its five rows, without an empty one for
    // the missing song.
    OverrideRows<RatingMusicMaster>(R"({"RatingId": 13, "MusicId": 999999})");
    EXPECT_EQ(GetRatingRows(*RatingMaster::Get(13), {}, DateTimeHelper::Now()).size(), 5u);
}

TEST_F(MusicDetailTest, TheNextBorderIgnoresOtherMileageRanks) {
    ReplaceTable<RatingRewardMaster>(R"([{"Id": 1, "RatingId": 13, "MileageRank": 3, "RequireRating": 110},
                                         {"Id": 2, "RatingId": 13, "MileageRank": 0, "RequireRating": 150}])");
    // The border at 110 belongs to another rank; counting it would give 10. The one at 150
    // remains, and 150 - 100 is 50. Reaching it exactly leaves no next border, so the result is
    // empty and not 0.
    EXPECT_EQ(GetRatingToNextReward(*RatingMaster::Get(13), MileageRank::Normal, 100), 50);
    EXPECT_EQ(GetRatingToNextReward(*RatingMaster::Get(13), MileageRank::Normal, 150), std::nullopt);
}

TEST_F(MusicDetailTest, TheNewestSeasonWinsOverASlowerAnswer) {
    auto& screen = Open<LiveRatingPresenter>();
    // The answer for season 12 arrives after season 13 has been asked for, and must not replace
    // what is shown for it.
    screen.UpdateDataAsync(RatingMaster::Get(12), {}).Forget(); // closed, so it asks the server
    screen.UpdateDataAsync(RatingMaster::Get(13), {}).Forget();
    Do({"settle", "expect Season/\"Long Evenings\"", "enabled ChallengeButton"});
}

} // namespace
} // namespace Zav
