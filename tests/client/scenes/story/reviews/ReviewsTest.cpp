/*
 * Checks the review board of an episode from both sides: through its screens and through direct
 * calls to the episode service. Both address the same board, so a test can write or delete a
 * comment through the service and then see what the screen makes of it. Failures are arranged just
 * before the step that should meet them, because loading the board uses the same calls.
 */
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/scenes/story/reviews/CommentSortModel.h"
#include "client/scenes/story/reviews/ContentsReviewMainPresenter.h"
#include "client/scenes/story/reviews/SendReviewPopup.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IEpisodeService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

// Must name the same card episode as OpenBoard, or the direct calls would act on another board
// than the one on screen.
const EpisodeCommentCommonRequest Board{EpisodeCommentCategory::CardEpisode, 0, 10001};

class ReviewsTest : public GameFixture {
  protected:
    ContentsReviewMainPresenter& OpenBoard() {
        return Open<ContentsReviewMainPresenter>([](ContentsReviewMainPresenter& screen) {
            return screen.InitializeAsync(EpisodeMaster::Get({EpisodeCategory::Card, 10001}), {});
        });
    }
    // Fills in the popup but does not send it, so that a test can arrange a failure before it taps
    // "Send". Three stars are stored as a rating of 60.
    void Compose(const std::string& text) {
        Do({"tap SendReviewButton", "tap Star3", "tap InputField", "type " + text, "key Enter"});
    }
    EpisodeCommentResponse FirstPage() {
        return Run(ApiClient::Create<IEpisodeService>().GetCommentsAsync(EpisodeGetCommentsRequest{Board, 1}));
    }
    // Returns the task without running it, so that a test can wrap the run in EXPECT_THROW.
    Task<> Write(int rating) {
        return ApiClient::Create<IEpisodeService>().WriteCommentAsync(WriteCommentRequest{Board, "Good", rating});
    }
};

// A started page counts in full: 19 and 20 comments at ten a page both give 2, and 21 give 3. An
// empty board still has one page, and so has a page size of zero, by which nothing can be divided.
TEST(ReviewPagesTest, AFullLastPageIsNotFollowedByAnEmptyOne) {
    for (const auto& [comments, perPage, pages] :
         std::vector<std::array<int, 3>>{{0, 10, 1}, {19, 10, 2}, {20, 10, 2}, {21, 10, 3}, {21, 0, 1}})
        EXPECT_EQ(ContentsReviewMainPresenter::CountPages(comments, perPage), pages) << comments;
}

// Sort type 0 stands for the order in which the server delivers by default, oldest comment first.
TEST_F(ReviewsTest, TheSortPopupStartsAtTheOrderOfTheList) {
    EXPECT_EQ(CommentSortModel({}).CurrentSetting().SortType(), 0);
    const auto comments = FirstPage().Comments;
    EXPECT_TRUE(std::ranges::is_sorted(comments, {}, &EpisodeComment::CreatedAt));
}

TEST_F(ReviewsTest, AFailedReloadIsNotReportedAsARefusedPost) {
    OpenBoard();
    Compose("Good");
    // Fails once, and after the board has loaded, so it hits the reload that follows the post. The
    // post itself succeeds, as the stored rating shows.
    FailCall("IEpisodeService/GetCommentsAsync", ApiStatusCode::TermsNotValid, 1);
    AllowError("GetCommentsAsync");
    Do({"tap \"Send\"", "expect OK", "absent \"restricted from writing\"", "tap \"OK\""});
    EXPECT_EQ(FirstPage().MyComment.value().Rating, 60);
}

// A deleted comment does not free the place at once: the next post is refused. The popup must
// close and the board stay usable.
TEST_F(ReviewsTest, AfterADeletionThePlayerIsToldToWait) {
    Run(Write(100));
    Run(ApiClient::Create<IEpisodeService>().DeleteCommentAsync(Board));
    OpenBoard();
    Compose("Again");
    AllowError("WriteCommentAsync");
    Do({"tap \"Send\""});
    Answer("restricted from writing", "OK");
    Do({"absent SendReviewPopup", "absent \"Review Share\"", "enabled SendReviewButton"});
}

// Each call fails a single time, so the second page turn succeeds. The like button must be enabled
// again after its failure.
TEST_F(ReviewsTest, AFailedPageTurnOrLikeChangesNothing) {
    OpenBoard();
    AllowError("IEpisodeService");
    FailCall("IEpisodeService/GetCommentsAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    FailCall("IEpisodeService/LikeCommentAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap PageRightButton", "tap \"OK\"", "tap LikeButton#1", "tap \"OK\"", "settle", "enabled LikeButton#1",
        "tap PageRightButton", "expect 2 / 2"});
}

TEST_F(ReviewsTest, APageWhoseCommentsWereDeletedGivesWayToTheOneBefore) {
    // The page size becomes the present number of comments, n. The player's own comment is then
    // number n + 1 and stands alone on page 2, so deleting it empties that page. The count has to
    // be taken before the comment is written.
    OverrideRows<CommonValueMaster>(
        Format(R"({{"Type": "EpisodeCommentTakeCount", "Value": {0}}})", FirstPage().AllCommentCount));
    Run(Write(100));
    auto& board = OpenBoard();
    Do({"tap PageRightButton", "expect 2 / 2"});
    Run(ApiClient::Create<IEpisodeService>().DeleteCommentAsync(Board));
    // The deletion went past the screen, so the board learns of it only by this reload.
    Run(board.GetReviewAsync());
    Do({"expect 1 / 1", "wait LikeButton"});
}

TEST_F(ReviewsTest, ChaptersCanBeReadWithoutTheirRatings) {
    FailCall("IEpisodeService/GetEpisodeReviewAsync", ApiStatusCode::ConditionNotSatisfied);
    Open<ChapterSelectPresenter>([](ChapterSelectPresenter& screen) {
        // This initializer is synchronous, so the lambda returns a finished task.
        screen.InitializeUnitEpisodes(1, 1);
        return Done();
    });
    Do({"expect ReviewInfoView/\"Unit Story\"", "absent CommentsValueText/\"(\"", "tap PlaybackIcon",
        "expect With voice"});
}

TEST_F(ReviewsTest, TheServerCountsEachPlayerOnce) {
    const auto service = [] { return ApiClient::Create<IEpisodeService>(); };
    const auto before = FirstPage();
    const int64_t author = before.Comments.at(0).Profile->Id;
    const EpisodeReportCommentRequest report{Board, author, EpisodeCommentReportCategory::Other, "No"};

    // A rating above the range is refused and leaves no comment behind. Otherwise the next post
    // would be refused as a second one, and the count at the end would be wrong.
    EXPECT_THROW(Run(Write(120)), RpcException);
    Run(Write(20));
    EXPECT_THROW(Run(Write(20)), RpcException);
    Run(service().ReportCommentAsync(report));
    EXPECT_THROW(Run(service().ReportCommentAsync(report)), RpcException);
    // Unlike a second post or report, a second like does not throw. It just adds nothing.
    for (int i = 0; i < 2; ++i)
        Run(service().LikeCommentAsync(EpisodeLikeCommentRequest{Board, author}));

    // Comments come oldest first, so the player's new one does not displace the first, and index 0
    // still means the same author.
    EXPECT_EQ(FirstPage().Comments.at(0).LikeCount, before.Comments[0].LikeCount + 1);
    // The board is requested twice, which must not double its count.
    auto summaries = Run(service().GetEpisodeReviewAsync(EpisodeGetReviewRequest{{Board, Board}}));
    EXPECT_EQ(summaries[Board.TargetId].CommentCount, before.AllCommentCount + 1);
}

// The mark comes on top of the limit: one letter too many gives the full length plus three dots.
TEST_F(ReviewsTest, OnlyALongCommentIsCutForSharing) {
    const std::string longest(size_t(GetValue(CommonValueType::EpisodeCommentShareMaxLength)), 'a');
    EXPECT_EQ(ReviewCommentSharePopup::CutForSharing(longest), longest);
    EXPECT_EQ(ReviewCommentSharePopup::CutForSharing(longest + 'b'), longest + "...");
}

} // namespace
} // namespace Zav
