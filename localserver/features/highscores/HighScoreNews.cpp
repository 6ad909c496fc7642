/*
 * Answers the request for score news with up to five players from the roster, each with a score
 * derived from the id.
 */
#include "localserver/features/club/Likes.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

/// A few made-up players, who change from day to day.
OrderedMap<int64_t, UserScoreAchievementResponse> GetHighScoreNews(Player& player, int64_t /*userId*/) {
    constexpr size_t Count = 5;
    const auto roster = GetRoster(player.world);
    OrderedMap<int64_t, UserScoreAchievementResponse> news;
    for (size_t i = 0; i < std::min(Count, roster.size()); ++i) {
        // The window moves on by one place a day and wraps around: with 30 players, day 28 shows
        // places 28, 29, 0, 1 and 2. The loop bound keeps an empty roster from reaching the
        // modulo.
        const int64_t id = roster[(size_t(player.now.Day()) + i) % roster.size()];
        const auto type = UserScoreAchievementsType(i % 3);
        const int64_t step = type == UserScoreAchievementsType::HighScoreTotal ? 5'000'000 : 100'000;
        // The factor runs from 5 to 13, so totals lie between 25 and 65 million.
        news[id] = {GetProfile(player, id)->Nickname,
                    {type, step * (5 + id % 9)},
                    player.State<SentLikes>().GetAvailable(player, LikeCategory::HighScore, id)};
    }
    return news;
}

} // namespace

FEATURE(HighScoreNews) { feature.Answer(&IUserService::GetUsersScoreAchievementsData, GetHighScoreNews); }

} // namespace LocalServer
