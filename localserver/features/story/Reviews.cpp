// Review boards. Each begins with comments by made-up players, which are derived from its address and not stored.
#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/services/IEpisodeService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

using Address = EpisodeCommentCommonRequest;
using Summaries = OrderedMap<int, EpisodeCommentInfoResponse>;

// Ratings are kept in points, 20 for each star: one star is 20, five are 100.
constexpr int RatingPerStar = 20, MaxRating = 100;

// Serves both as a player's stored review and as a sample in the settings, from which the made-up
// ones are copied.
struct Review {
    std::string text;
    int rating = 0;
    bool isSpoiler = false;
    // An upper bound in a sample. A player's own review leaves it at 0, since likes of real
    // players are counted from `Board::likers`.
    int likes = 0; ///< by made-up players
    DateTime createdAt;

    FIELDS(text, rating, isSpoiler, likes, createdAt)
};

struct ReviewSettings {
    static constexpr std::string_view Key = "Reviews";

    int minutesAfterDeletion = 10; ///< until the author may write on that board again
    std::vector<std::string> forbiddenWords;
    std::vector<Review> samples;

    FIELDS(minutesAfterDeletion, forbiddenWords, samples)
};

/// The reviews and reactions of real players on one board, keyed by the review's author.
struct Board {
    // The author is the key, so each player has at most one review on a board.
    std::map<int64_t, Review> reviews;
    // Can also name made-up authors, whose reviews are not in `reviews`. The sets count each
    // player once.
    std::map<int64_t, std::set<int64_t>> likers, reporters;
    // Stays after a new review is written; the next deletion overwrites it.
    std::map<int64_t, DateTime> deletedAt;

    FIELDS(reviews, likers, reporters, deletedAt)
};

struct ReviewBoards {
    static constexpr std::string_view Key = "ReviewBoards";

    std::map<std::string, Board> boards;

    FIELDS(boards)
};

/// The boards of timed events lie with those of ordinary stories, so that an event's story can change its kind.
std::string KeyOf(const Address& address) {
    const auto event = address.Category == EpisodeCommentCategory::EventEpisode
                           ? EventMaster::GetOrDefault(address.TargetId)
                           : nullptr;
    // For event 12 with a type other than `None`, subcategories 1 and 2 both give a key that ends
    // in `/0/12`. Without such an event the subcategory itself is used.
    const int kind = event && event->Type != EventType::None ? 0 : address.SubCategory;
    return Format("{0}/{1}/{2}", int(address.Category), kind, address.TargetId);
}

bool Exists(const Address& address) {
    switch (address.Category) {
    case EpisodeCommentCategory::UnitEpisode:
        return UnitMaster::GetOrDefault(address.TargetId) != nullptr;
    case EpisodeCommentCategory::EventEpisode:
        return EventMaster::GetOrDefault(address.TargetId) != nullptr;
    case EpisodeCommentCategory::CharacterEpisode:
        return CharacterMaster::GetOrDefault(address.TargetId) != nullptr;
    case EpisodeCommentCategory::CardEpisode:
        return CardMaster::GetOrDefault(address.TargetId) != nullptr;
    }
    // Reached when the request holds a number that is none of the categories.
    return false;
}

// Returns a copy, so callers may change it freely without storing anything. Changes that should
// last go through `EditBoard`.
Board ReadBoard(Player& player, const Address& address) {
    return GetOrDefault(player.SharedState<ReviewBoards>().boards, KeyOf(address));
}

// Returns the stored board and creates it when there is none. The check comes first, so that
// requests for targets without a master leave no boards behind.
Board& EditBoard(Player& player, const Address& address) {
    Require(Exists(address));
    return player.SharedState<ReviewBoards>().boards[KeyOf(address)];
}

/// The stored and the made-up reviews of a board, by author.
std::map<int64_t, Review> GetReviews(Player& player, const Address& address) {
    constexpr int OldestMinutes = 60 * 24 * 45;
    auto reviews = ReadBoard(player, address).reviews;
    const auto& samples = player.world.Settings<ReviewSettings>().samples;
    const auto roster = GetRoster(player.world);
    // The smaller of both lists limits the count, so no sample and no place in the roster is used
    // twice on one board.
    const int most = int(std::min(samples.size(), roster.size()));

    // The address is the seed, so each call draws the same reviews. The order of the draws is part
    // of the result: one more or one fewer changes all that follow. The cast to 32 bits keeps a
    // negative subcategory out of the category's half.
    Dice dice(uint64_t(address.TargetId), uint64_t(address.Category) << 32 | uint32_t(address.SubCategory));
    const auto firstSample = size_t(dice.Between(0, most - 1)), firstAuthor = size_t(dice.Between(0, 1000));
    // Between three quarters and all: with 10 available, 10 * 3 / 4 is 7, so the board gets 7 to
    // 10.
    const auto count = size_t(dice.Between(most * 3 / 4, most));
    for (size_t i = 0; i < count; ++i) {
        // Wraps around at the end: with 8 samples and a first of 6, the order is 6, 7, 0, 1.
        Review review = samples[(firstSample + i) % samples.size()];
        // A sample with 9 likes gets 4 to 9.
        review.likes = dice.Between(review.likes / 2, review.likes);
        // Up to 45 days back. It counts from the day and not from `now`, which would shift the
        // dates with each call.
        review.createdAt = player.Today() - TimeSpan::FromMinutes(dice.Between(1, OldestMinutes));
        // `emplace` leaves an existing entry alone, so a stored review wins over a made-up one by
        // the same author.
        reviews.emplace(roster[(firstAuthor + i) % roster.size()], std::move(review));
    }
    return reviews;
}

// ---- reading

EpisodeCommentInfoResponse Summarize(Player& player, const Address& address) {
    const auto reviews = GetReviews(player, address);
    int64_t sum = 0;
    for (const auto& [author, review] : reviews)
        sum += review.rating;
    // The average is cut to a whole number: 80, 100 and 100 give 280 / 3 = 93. An empty board
    // yields 0 instead of a division by zero.
    return {int(reviews.size()), reviews.empty() ? 0 : int(sum / std::ssize(reviews))};
}

Summaries GetSummaries(Player& player, EpisodeGetReviewRequest request) {
    Summaries summaries;
    // Unknown targets are left out rather than refused. The answer is keyed by target alone, so of
    // several addresses with the same target the first one counts.
    for (const Address& address : request.Common)
        if (Exists(address) && !summaries.contains(address.TargetId))
            summaries[address.TargetId] = Summarize(player, address);
    return summaries;
}

/// An event address without a target stands for all events of its kind.
Summaries GetSummariesOfKind(Player& player, Address address) {
    if (address.Category != EpisodeCommentCategory::EventEpisode || address.TargetId != 0)
        return GetSummaries(player, {{address}});
    // The points travel in a trailer beside the summaries, and only while an event with a main
    // aggregation and a redirect episode is running.
    const auto current = EventMaster::GetCurrentOrDefault(player.now);
    if (const auto aggregation = current ? GetMainAggregation(*current) : nullptr;
        aggregation && current->HasRedirectEpisode())
        player.trailers[EventMaster::EventScoreTrailerKey] = GetEventPoints(player, aggregation->Id);
    EpisodeGetReviewRequest request;
    for (const auto& event : EventMaster::GetList())
        if (int(event->EpisodeType) == address.SubCategory)
            request.Common.push_back({address.Category, address.SubCategory, event->Id});
    return GetSummaries(player, request);
}

int64_t SortKeyOf(const EpisodeComment& comment, EpisodeCommentSortType type) {
    return type == EpisodeCommentSortType::LikeCount ? comment.LikeCount
           : type == EpisodeCommentSortType::Rating  ? comment.Rating
                                                     : comment.CreatedAt.Ticks();
}

EpisodeCommentResponse GetComments(Player& player, EpisodeGetCommentsRequest request) {
    Require(Exists(request.Common) && request.Page >= 1);
    Board board = ReadBoard(player, request.Common);
    std::vector<EpisodeComment> all;
    for (const auto& [author, review] : GetReviews(player, request.Common)) {
        const bool isOwn = author == player.id;
        // The author's id doubles as the comment's id, as there is one review per author. `Like`
        // and `Report` look reviews up by the same id.
        all.push_back({.CommentId = author,
                       .Comment = review.text,
                       .Rating = review.rating,
                       .LikeCount = review.likes + int(board.likers[author].size()),
                       .LikeAvailable = !isOwn && !board.likers[author].contains(player.id),
                       .ReportAvailable = !isOwn && !board.reporters[author].contains(player.id),
                       .IsSpoiler = review.isSpoiler,
                       .CreatedAt = review.createdAt});
    }
    // Turning the sign of the key reverses the order, yet equal keys stay sorted by author in both
    // directions, because the sort is stable. Likes of 3 and 8 become -3 and -8 when descending,
    // so 8 comes first.
    const int sign = request.Direction == SortDirection::Ascending ? 1 : -1;
    std::ranges::stable_sort(all, {}, [&](const auto& comment) { return sign * SortKeyOf(comment, request.SortType); });

    // At least 1, because the page is found by dividing by it.
    const int64_t perPage = std::max(GetValue(CommonValueType::EpisodeCommentTakeCount), 1);
    EpisodeCommentResponse response{.AllCommentCount = int(all.size())};
    // Goes through all comments and not just the page, since the player's own one is returned
    // whichever page it is on. Profiles are fetched only for comments that are sent.
    for (int64_t i = 0; i < std::ssize(all); ++i) {
        EpisodeComment& comment = all[size_t(i)];
        // `i` counts from 0 and pages from 1: with 20 per page, index 19 is on page 1 and index 20
        // on page 2.
        const bool isOwn = comment.CommentId == player.id, isOnPage = i / perPage + 1 == request.Page;
        if (!(isOwn || isOnPage) || !UserExists(player, comment.CommentId))
            continue;
        comment.Profile = GetProfile(player, comment.CommentId);
        if (isOwn)
            response.MyComment = comment;
        if (isOnPage)
            response.Comments.push_back(comment);
    }
    return response;
}

// ---- writing

void Fill(Player& player, Review& review, const std::string& text, int rating, bool isSpoiler) {
    // Trimming serves only this check against blank text; the text is passed on as it was typed.
    Require(!Trim(text).empty(), ApiStatusCode::StringLengthNotCorrect);
    // A rating of 50 is in range but refused, because 50 % 20 leaves 10.
    Require(rating >= RatingPerStar && rating <= MaxRating && rating % RatingPerStar == 0);
    for (const std::string& word : player.world.Settings<ReviewSettings>().forbiddenWords)
        Require(!ContainsIgnoringCase(text, word), ApiStatusCode::StringNGWordIncluded);
    Player::Write(review.text, text, CommonValueType::EpisodeCommentMaxLength);
    review.rating = rating;
    review.isSpoiler = isSpoiler;
}

void Write(Player& player, WriteCommentRequest request) {
    Board& board = EditBoard(player, request.Common);
    Require(!board.reviews.contains(player.id));
    if (const auto deleted = board.deletedAt.find(player.id); deleted != board.deletedAt.end()) {
        const auto pause = TimeSpan::FromMinutes(player.world.Settings<ReviewSettings>().minutesAfterDeletion);
        // A deletion that lies in the future means the clock was set back, and then the pause is
        // waived. With 10 minutes and a deletion at 12:00, writing is refused at 12:05 and allowed
        // at 12:10, but also at 11:00.
        const bool wasClockAhead = deleted->second > player.now;
        Require(wasClockAhead || player.now >= deleted->second + pause, ApiStatusCode::TermsNotValid);
    }
    Review& review = board.reviews[player.id];
    review.createdAt = player.now;
    Fill(player, review, request.Comment, request.Rating, request.IsSpoiler);
}

void Edit(Player& player, EditCommentRequest request) {
    Board& board = EditBoard(player, request.Common);
    // Must come before the `[]` below, which would add an empty review for a player who has none.
    Require(board.reviews.contains(player.id));
    // `createdAt` is not touched, so an edited review keeps its place when sorted by date, and its
    // likes remain.
    Fill(player, board.reviews[player.id], request.Comment, request.NewRating, request.IsSpoiler);
}

void Delete(Player& player, Address address) {
    Board& board = EditBoard(player, address);
    Require(board.reviews.erase(player.id) > 0);
    // Likes and reports belong to the deleted text; without this, the author's next review on the
    // board would inherit them.
    board.likers.erase(player.id);
    board.reporters.erase(player.id);
    // Starts the pause that `Write` checks.
    board.deletedAt[player.id] = player.now;
}

void RequireCommentOfAnother(Player& player, const Address& address, int64_t author) {
    // Looks in the stored and the made-up reviews, so both kinds can be liked and reported.
    Require(author != player.id && GetReviews(player, address).contains(author));
}

void Like(Player& player, EpisodeLikeCommentRequest request) {
    RequireCommentOfAnother(player, request.Common, request.TargetUserIdx);
    // A repeated like changes nothing and is not refused.
    EditBoard(player, request.Common).likers[request.TargetUserIdx].insert(player.id);
}

void Report(Player& player, EpisodeReportCommentRequest request) {
    RequireCommentOfAnother(player, request.Common, request.TargetUserIdx);
    Require(!request.Comment.empty());
    auto& reporters = EditBoard(player, request.Common).reporters[request.TargetUserIdx];
    // `insert` tells whether the player is new in the set, so a second report of the same author
    // on this board is refused, unlike a second like.
    Require(reporters.insert(player.id).second, ApiStatusCode::LimitExceed);
}

} // namespace

FEATURE(StoryReviews) {
    feature.Answer(&IEpisodeService::GetCommentInfoAsync, GetSummariesOfKind);
    feature.Answer(&IEpisodeService::GetEpisodeReviewAsync, GetSummaries);
    feature.Answer(&IEpisodeService::GetCommentsAsync, GetComments);
    feature.Answer(&IEpisodeService::WriteCommentAsync, Write);
    feature.Answer(&IEpisodeService::EditCommentAsync, Edit);
    feature.Answer(&IEpisodeService::DeleteCommentAsync, Delete);
    feature.Answer(&IEpisodeService::LikeCommentAsync, Like);
    feature.Answer(&IEpisodeService::ReportCommentAsync, Report);
    feature.On<AccountDeleted>([](Player& player, auto&) {
        // Boards are keyed by address and not by author, so all of them have to be visited.
        for (auto& [key, board] : player.SharedState<ReviewBoards>().boards)
            board.reviews.erase(player.id);
    });
}

} // namespace LocalServer
