/*
 * Collects the results of the player's friends on one chart, leaving out users who no longer exist
 * or who hide themselves from this ranking.
 */
#include "localserver/features/friends/Friends.h"
#include "localserver/features/profile/Privacy.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/ILiveService.h"

namespace LocalServer {
namespace {

std::vector<UserClearInfo> GetFriendScores(Player& player, int chartId) {
    Require(ChartMaster::GetOrDefault(chartId) != nullptr);
    std::vector<UserClearInfo> scores;
    // The comparison below relies on the order of the enum: Friend and the values above it pass,
    // so requests must rank lower.
    for (const auto& [userId, status] : player.State<Friends>().byUser)
        if (status >= FriendStatus::Friend && UserExists(player, userId) &&
            !IsHiddenFromOthers(player, userId, ProfileAccessType::FriendRanking))
            scores.push_back({GetProfile(player, userId), GetUser(player, userId).ChartClearInfos[chartId], status});
    return scores;
}

} // namespace

FEATURE(FriendScores) { feature.Answer(&ILiveService::GetFriendScoreAsync, GetFriendScores); }

} // namespace LocalServer
