/*
 * Checks how guestbook score logs are grouped into pages and how each page sorts them. Small music
 * and chart tables are filled first, because a page is built by looking up the songs behind the
 * chart ids of a log. Each test then hands made-up logs to CreatePages and compares the ids that
 * GetLogs returns.
 */
#include "client/scenes/club/guestbook/ScoreLogModel.h"

#include "shared/masters/ChartMaster.h"
#include "tests/shared/TableTest.h"

namespace Zav {
namespace {

class ScoreLogModelTest : public TableTest {
  protected:
    ScoreLogModelTest() {
        Fill<MusicMaster>(R"([{"Id": 1}, {"Id": 2}])");
        // Charts 11 and 12 belong to the same song, so they stand for two difficulties of it.
        // Chart 91 points to song 9, which has no row above.
        Fill<ChartMaster>(R"([{"Id": 11, "MusicPrimaryKey": 1}, {"Id": 12, "MusicPrimaryKey": 1},
                              {"Id": 21, "MusicPrimaryKey": 2}, {"Id": 91, "MusicPrimaryKey": 9}])");
    }
    static DJBoothScoreLog Log(int64_t id, std::vector<int> chartIds, int day, int score = 0, int technicalScore = 0) {
        DJBoothScoreLog log{.Id = id, .SetlistTitle = Format("Title {0}", id), .ChartIds = std::move(chartIds)};
        log.Profile = std::make_shared<UserProfile>();
        log.ClearInfo = std::make_shared<ClearInfo>();
        log.ClearInfo->SoloScore = score;
        log.ClearInfo->TechnicalScore = technicalScore;
        log.CreatedAt = DateTime(2026, 1, day);
        return log;
    }
    static std::vector<int64_t> Ids(const std::vector<DJBoothScoreLog>& logs) {
        std::vector<int64_t> ids;
        for (const auto& log : logs)
            ids.push_back(log.Id);
        return ids;
    }
    using Order = std::vector<int64_t>;
};

TEST_F(ScoreLogModelTest, APageHoldsTheSameSongsInTheSameOrder) {
    // Logs 1 and 3 share a page because 11 and 12 both lead to song 1. Log 2 has the songs
    // reversed and gets its own page, which comes first because its day 5 is later than day 4.
    // Logs 4 and 5 appear on no page.
    const auto pages = ScoreLogModel::CreatePages({
        Log(1, {11, 21}, 3), Log(2, {21, 11}, 5), // another order
        Log(3, {12, 21}, 4),                      // another difficulty
        Log(4, {91, 21}, 9),                      // a song that no longer exists
        Log(5, {99, 21}, 9),                      // a chart that no longer exists
    });
    ASSERT_EQ(pages.size(), 2u);
    EXPECT_EQ(Ids(pages[0]->GetLogs(ScoreLogSortType::RegisterDate, ScoreViewType::Score)), Order({2}));
    EXPECT_EQ(Ids(pages[1]->GetLogs(ScoreLogSortType::RegisterDate, ScoreViewType::Score)), Order({3, 1}));
    EXPECT_EQ(pages[1]->Title, "Title 3");
    EXPECT_EQ(pages[1]->Musics[0]->Id, 1);
}

TEST_F(ScoreLogModelTest, EachTypeOfScoreHasItsOwnOrder) {
    const auto pages =
        ScoreLogModel::CreatePages({Log(1, {11}, 1, 300, 10), Log(2, {11}, 2, 200, 30), Log(3, {11}, 3, 100, 30)});
    ASSERT_EQ(pages.size(), 1u);
    EXPECT_EQ(Ids(pages[0]->GetLogs(ScoreLogSortType::Score, ScoreViewType::Score)), Order({1, 2, 3}));
    // Logs 2 and 3 tie at 30, and the later log 3 is expected before log 2.
    EXPECT_EQ(Ids(pages[0]->GetLogs(ScoreLogSortType::Score, ScoreViewType::TechnicalScore)), Order({3, 2, 1}));
}

} // namespace
} // namespace Zav
