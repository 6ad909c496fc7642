/*
 * Sends likes between players, lists them and counts the new ones. SentLikes holds today's
 * receivers for each category and enforces the daily limit, while ClubLikes is the lasting history
 * of DJ booth likes, stored with both the sender and the receiver. SeenLikes marks when the list
 * was last opened, which decides what CountNewLikes reports. The history must stay in order of
 * time, because GetAllLikes reads it backwards.
 */
#include "localserver/features/club/Likes.h"

#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IUserService.h"

#include <ranges>

namespace LocalServer {
namespace {

// One like, with the ids of its sender and receiver. The same record lies in both players'
// histories, so its direction follows from comparing an id with the owner's.
struct ClubLike {
    int64_t from = 0, to = 0;
    DateTime date;

    FIELDS(from, to, date)
};

/// Those that the player has sent and received, the oldest first.
struct ClubLikes {
    static constexpr std::string_view Key = "ClubLikes";

    std::vector<ClubLike> all;

    FIELDS(all)
};

// Received likes dated after this time count as new.
struct SeenLikes {
    static constexpr std::string_view Key = "SeenLikes";

    DateTime until;

    FIELDS(until)
};

void SendLike(Player& player, int64_t userId, LikeCategory category) {
    Require(userId != player.id && UserExists(player, userId));
    // The insertion is also the check: it fails if the receiver is already in today's set.
    Require(player.State<SentLikes>().today[category].insert(userId).second, ApiStatusCode::LimitExceed);
    if (category != LikeCategory::DjBooth)
        return;
    const ClubLike like{player.id, userId, player.now};
    player.State<ClubLikes>().all.push_back(like);
    // A real receiver gets the like in their own state, which is loaded here and therefore has to
    // be saved here too.
    if (!IsMadeUp(userId)) {
        States receiver(player.world.players, userId);
        receiver.Get<ClubLikes>().all.push_back(like);
        receiver.Save();
    }
}

LikeResponse GetAllLikes(Player& player) {
    const auto& likes = player.State<ClubLikes>().all;
    // Searches the whole history, not just the listed part. It is asked with the two ids swapped,
    // to tell whether a like was returned.
    const auto hasLiked = [&](int64_t from, int64_t to) {
        return std::ranges::any_of(likes, [=](auto& like) { return like.from == from && like.to == to; });
    };
    const int limit = GetValue(CommonValueType::LikeEachTakeCount);
    int sentCount = 0;
    LikeResponse response;
    response.TodayLikedCount = int(player.State<SentLikes>().today[LikeCategory::DjBooth].size());
    for (const ClubLike& like : std::views::reverse(likes)) {
        const bool isReceived = like.to == player.id;
        const int64_t other = isReceived ? like.from : like.to;
        if (!UserExists(player, other))
            continue;
        // The counters go on past the limit, and each direction has its own. With a limit of 30
        // and 35 received likes, 30 are listed but LikeReceivedCount becomes 35.
        if ((isReceived ? response.LikeReceivedCount : sentCount)++ < limit)
            response.Likes.push_back({GetProfile(player, other), isReceived, like.date, hasLiked(like.to, like.from)});
    }
    // Opening the list resets the count of CountNewLikes.
    player.State<SeenLikes>().until = player.now;
    return response;
}

int CountNewLikes(Player& player) {
    const DateTime seen = player.State<SeenLikes>().until;
    return int(std::ranges::count_if(player.State<ClubLikes>().all,
                                     [&](const ClubLike& like) { return like.to == player.id && like.date > seen; }));
}

/// A veteran's club has had visitors. Some of their clubs were visited in return.
void AddSampleLikes(Player& player, const VeteranPrepared&) {
    constexpr size_t Count = 7;
    const auto roster = GetRoster(player.world);
    auto& likes = player.State<ClubLikes>().all;
    for (size_t i = 0; i < std::min(Count, roster.size()); ++i) {
        // Runs from 66.5 hours ago for the first visitor to 9.5 hours ago for the seventh, so the
        // history stays sorted.
        const DateTime date = player.now.AddHours(-9.5 * double(Count - i));
        likes.push_back({roster[i], player.id, date});
        // True for the second and fifth visitor. The return visit an hour later still precedes the
        // next visitor.
        if (i % 3 == 1)
            likes.push_back({player.id, roster[i], date.AddHours(1)});
    }
    constexpr int HoursAway = 24;
    // With a full set of seven, the visits of 19 and 9.5 hours ago are left as new.
    player.State<SeenLikes>().until = player.now.AddHours(-HoursAway);
}

/// The players who got a like after a live together.
std::vector<int64_t> GetTodayLikedUsers(Player& player) {
    const auto& liked = player.State<SentLikes>().today[LikeCategory::Multi];
    return {liked.begin(), liked.end()};
}

} // namespace

LikeAvailable SentLikes::GetAvailable(const Player& player, LikeCategory category, int64_t userId) const {
    if (userId == player.id)
        return LikeAvailable::None;
    // Uses find because this method is const and must not create an empty category.
    const auto liked = today.find(category);
    return liked != today.end() && liked->second.contains(userId) ? LikeAvailable::IsAlreadyLike
                                                                  : LikeAvailable::Available;
}

FEATURE(Likes) {
    feature.Answer(&IHomeService::SendLikeAsync, SendLike);
    feature.Answer(&IHomeService::GetAllLikesAsync, GetAllLikes);
    feature.Answer(&IUserService::GetTodayLikedUsersAsync, GetTodayLikedUsers);
    feature.Notify(NotificationType::Like, CountNewLikes);
    feature.On<VeteranPrepared>(AddSampleLikes);
    feature.On<LoggedIn>([](Player& player, const LoggedIn& login) { login.Correct(player.State<SeenLikes>().until); });
    // Frees the daily limit; the history in ClubLikes stays.
    feature.On<DayBegan>([](Player& player, auto&) { player.State<SentLikes>().today.clear(); });
}

} // namespace LocalServer
