/*
 * Keeps two lists of blocked users, one for matchmaking and one for communication, and a separate
 * date per user. The lists alone decide who is blocked; the dates may outlive a block, so the
 * listing walks them and asks the lists which kind still holds. A user on both lists is reported
 * once, as Complete.
 */
#include "localserver/features/friends/Friends.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IUserService.h"

// The lists of blocked players are part of the profile.

namespace LocalServer {
namespace {

using BlockStatus::Communication;
using BlockStatus::Complete;
using BlockStatus::MatchMaking;

struct Blocks {
    static constexpr std::string_view Key = "Blocks";

    OrderedMap<int64_t, DateTime> since; ///< by user

    FIELDS(since)
};

// Returns a reference into the profile, so callers change the stored list directly. Complete is
// refused here, because it is a combination made for the listing and has no list of its own.
std::vector<int64_t>& ListOf(Player& player, BlockStatus kind) {
    Require(kind == MatchMaking || kind == Communication);
    return kind == MatchMaking ? player.data.Profile->MatchingBlockList : player.data.Profile->CommunicationBlockList;
}

bool IsBlocked(Player& player, int64_t userId, BlockStatus kind) {
    return std::ranges::count(ListOf(player, kind), userId) > 0;
}

std::vector<int64_t> Block(Player& player, int64_t userId, BlockStatus kind) {
    auto& ids = ListOf(player, kind);
    Require(userId != player.id && UserExists(player, userId), ApiStatusCode::PlayerDataNotFound);
    Require(!IsBlocked(player, userId, kind), ApiStatusCode::BlockedUser);
    // The size is checked before the insertion: with a maximum of 3, a list of 2 takes one more
    // and a list of 3 refuses.
    Require(std::ssize(ids) < GetValue(kind == MatchMaking ? CommonValueType::MatchingBlockMaxCount
                                                           : CommonValueType::CommunicationBlockMaxCount),
            ApiStatusCode::BlockListLimitExceeded);
    ids.push_back(userId);
    // There is one date per user, so a second block of the other kind overwrites the first date.
    player.State<Blocks>().since[userId] = player.now;
    // A block of communication also ends a friendship or request on both sides. A matchmaking
    // block leaves the relation as it is.
    if (kind == Communication)
        SetRelation(player, userId, FriendStatus::None);
    return ids;
}

// Removes the user from one list, and does nothing if the user is not on it. The date stays, which
// GetBlocked allows for.
std::vector<int64_t> Unblock(Player& player, int64_t userId, BlockStatus kind) {
    std::erase(ListOf(player, kind), userId);
    return ListOf(player, kind);
}

std::vector<BlockedPlayerProfile> GetBlocked(Player& player) {
    std::vector<BlockedPlayerProfile> blocked;
    for (const auto& [userId, date] : player.State<Blocks>().since) {
        const bool isUnmatched = IsBlocked(player, userId, MatchMaking);
        const bool isSilenced = IsBlocked(player, userId, Communication);
        if ((isUnmatched || isSilenced) && UserExists(player, userId))
            blocked.push_back({GetProfile(player, userId), date,
                               isUnmatched && isSilenced ? Complete
                               : isUnmatched             ? MatchMaking
                                                         : Communication});
    }
    return blocked;
}

/// Blocks a few made-up players, each in another way.
void MakeBlocks(Player& player, const VeteranPrepared&) {
    const auto roster = GetRoster(player.world);
    // Counts from the end of the roster and skips what a short one lacks: with 40 users, 6 means
    // index 33, and 51 is left out.
    const auto block = [&](size_t fromEnd, BlockStatus kind) {
        if (fromEnd < roster.size())
            Block(player, roster[roster.size() - 1 - fromEnd], kind);
    };
    for (const size_t index : {6, 21, 36})
        block(index, MatchMaking);
    // Position 21 is in both loops, so this user is listed as Complete.
    for (const size_t index : {21, 51})
        block(index, Communication);
}

} // namespace

FEATURE(PlayerBlocks) {
    feature.Answer(&IUserService::BlockUserAsync, Block);
    feature.Answer(&IUserService::UnblockUserAsync, Unblock);
    feature.Answer(&IUserService::GetBlockedUsersArrayAsync, GetBlocked);
    feature.On<VeteranPrepared>(MakeBlocks);
}

} // namespace LocalServer
