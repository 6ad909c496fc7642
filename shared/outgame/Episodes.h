/*
 * Carries the data for playing a story and for listing, writing, editing, liking and reporting
 * comments on it. Each comment request holds an EpisodeCommentCommonRequest that picks the target
 * and adds what the action needs. Comments come back a page at a time, next to the player's own.
 * Liking and reporting point to a comment by its author instead of its CommentId, and editing
 * carries no comment id at all.
 */
#pragma once
#include "shared/outgame/Enums.h"
#include "shared/player/Episode.h"
#include "shared/player/Inventory.h"
#include "shared/player/Stamina.h"
#include "shared/player/UserProfile.h"

// Reading stories, and writing about them.

namespace Shared {

struct EpisodeResponse {
    // The type is qualified because the member has the same name and hides it.
    Shared::Episode Episode;
    Shared::Inventory Inventory;
    OrderedMap<int, Level> Units;
    std::optional<Level> ModifiedUserLevel;
    std::vector<Reward> ShowRewards;
    OrderedMap<StaminaCategory, Stamina> Staminas;

    FIELDS(Episode, Inventory, Units, ModifiedUserLevel, ShowRewards, Staminas)
};

/// An answer that the player gave in a story.
struct EpisodeSelectionHistory {
    int QuestionId = 0;
    int OptionId = 0;
    bool IsAlternative = false;

    FIELDS(QuestionId, OptionId, IsAlternative)
};

/// Ratings count 20 for each star.
struct EpisodeComment {
    int64_t CommentId = 0;
    std::shared_ptr<UserProfile> Profile;
    std::string Comment;
    int Rating = 0;
    int LikeCount = 0;
    bool LikeAvailable = false;
    bool ReportAvailable = false;
    bool IsSpoiler = false;
    DateTime CreatedAt;

    FIELDS(CommentId, Profile, Comment, Rating, LikeCount, LikeAvailable, ReportAvailable, IsSpoiler, CreatedAt)
};

/// One page of comments.
struct EpisodeCommentResponse {
    std::vector<EpisodeComment> Comments;
    // Comments holds a single page, so this can exceed its size.
    int AllCommentCount = 0;
    std::optional<EpisodeComment> MyComment;

    FIELDS(Comments, AllCommentCount, MyComment)
};

struct EpisodeCommentInfoResponse {
    int CommentCount = 0;
    int AverageRating = 0;

    FIELDS(CommentCount, AverageRating)
};

/// Which comments a request is about.
struct EpisodeCommentCommonRequest {
    // Starts as 0, which is no category because the enumeration begins at 1, so a sender must set
    // it.
    EpisodeCommentCategory Category{};
    int SubCategory = 0;
    int TargetId = 0;

    FIELDS(Category, SubCategory, TargetId)
};

struct EpisodeGetCommentsRequest {
    EpisodeCommentCommonRequest Common;
    // The default 0 lies before the first page, so this must be set too.
    int Page = 0; ///< from 1
    EpisodeCommentSortType SortType = EpisodeCommentSortType::DateTime;
    SortDirection Direction = SortDirection::Ascending;

    FIELDS(Common, Page, SortType, Direction)
};

struct EpisodeGetReviewRequest {
    // A list, so one request can ask about several targets.
    std::vector<EpisodeCommentCommonRequest> Common;

    FIELDS(Common)
};

struct WriteCommentRequest {
    EpisodeCommentCommonRequest Common;
    std::string Comment;
    int Rating = 0;
    bool IsSpoiler = false;

    FIELDS(Common, Comment, Rating, IsSpoiler)
};

struct EditCommentRequest {
    EpisodeCommentCommonRequest Common;
    std::string Comment;
    // On the scale of EpisodeComment: raising three stars to four sends 60 here and 80 as
    // NewRating.
    int OldRating = 0;
    int NewRating = 0;
    bool IsSpoiler = false;

    FIELDS(Common, Comment, OldRating, NewRating, IsSpoiler)
};

struct EpisodeLikeCommentRequest {
    EpisodeCommentCommonRequest Common;
    int64_t TargetUserIdx = 0; ///< the author

    FIELDS(Common, TargetUserIdx)
};

struct EpisodeReportCommentRequest {
    EpisodeCommentCommonRequest Common;
    int64_t TargetUserIdx = 0; ///< the author
    // Starts as 0, which matches no entry; the reasons begin at 1.
    EpisodeCommentReportCategory ReportCategory{};
    std::string Comment;

    FIELDS(Common, TargetUserIdx, ReportCategory, Comment)
};

} // namespace Shared
