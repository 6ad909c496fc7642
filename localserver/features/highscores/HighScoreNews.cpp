#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

struct SentLikes {
    static constexpr std::string_view Key = "SentLikes";

    std::map<LikeCategory, std::set<int64_t>> today; ///< the receivers

    FIELDS(today)
};

/// A few made-up players, who change from day to day.
OrderedMap<int64_t, UserScoreAchievementResponse> GetHighScoreNews(Player& player, int64_t /*userId*/) {
    constexpr size_t Count = 5;
    const auto roster = GetRoster(player.world);
    const auto& liked = player.State<SentLikes>().today[LikeCategory::HighScore];
    OrderedMap<int64_t, UserScoreAchievementResponse> news;
    for (size_t i = 0; i < std::min(Count, roster.size()); ++i) {
        const int64_t id = roster[(size_t(player.now.Day()) + i) % roster.size()];
        const auto type = UserScoreAchievementsType(i % 3);
        const int64_t step = type == UserScoreAchievementsType::HighScoreTotal ? 5'000'000 : 100'000;
        news[id] = {GetProfile(player, id)->Nickname,
                    {type, step * (5 + id % 9)},
                    liked.contains(id) ? LikeAvailable::IsAlreadyLike : LikeAvailable::Available};
    }
    return news;
}

void SendLike(Player& player, int64_t userId, LikeCategory category) {
    Require(userId != player.data.Profile->Id && UserExists(player, userId));
    player.State<SentLikes>().today[category].insert(userId);
}

/// The players who got a like after a live together.
std::vector<int64_t> GetTodayLikedUsers(Player& player) {
    const auto& liked = player.State<SentLikes>().today[LikeCategory::Multi];
    return {liked.begin(), liked.end()};
}

} // namespace

FEATURE(HighScoreNews) {
    feature.Answer(&IUserService::GetUsersScoreAchievementsData, GetHighScoreNews);
    feature.Answer(&IHomeService::SendLikeAsync, SendLike);
    feature.Answer(&IUserService::GetTodayLikedUsersAsync, GetTodayLikedUsers);
    feature.On<DayBegan>([](Player& player, auto&) { player.State<SentLikes>().today.clear(); });
}

} // namespace LocalServer
