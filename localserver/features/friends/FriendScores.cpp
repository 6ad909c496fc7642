#include "localserver/features/friends/Friends.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/ILiveService.h"

namespace LocalServer {
namespace {

std::vector<UserClearInfo> GetFriendScores(Player& player, int chartId) {
    Require(ChartMaster::GetOrDefault(chartId) != nullptr);
    std::vector<UserClearInfo> scores;
    for (const auto& [userId, status] : player.State<Friends>().byUser)
        if (status >= FriendStatus::Friend && UserExists(player, userId))
            scores.push_back({GetProfile(player, userId), GetUser(player, userId).ChartClearInfos[chartId], status});
    return scores;
}

/// Every fifth made-up player is a friend, and every third of these a favourite one.
void MakeFriends(Player& player, const VeteranPrepared&) {
    const auto roster = GetRoster(player.world);
    for (size_t i = 0; i < roster.size(); i += 5)
        player.State<Friends>().byUser[roster[roster.size() - 1 - i]] =
            i % 3 == 0 ? FriendStatus::FavoriteFriend : FriendStatus::Friend;
}

} // namespace

FEATURE(FriendScores) {
    feature.Answer(&ILiveService::GetFriendScoreAsync, GetFriendScores);
    feature.On<VeteranPrepared>(MakeFriends);
}

} // namespace LocalServer
