#include "localserver/features/friends/Friends.h"
#include "localserver/features/profile/Privacy.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IFriendService.h"

namespace LocalServer {
namespace {

using enum FriendStatus;

FriendStatus GetStatus(Player& player, int64_t userId) {
    const auto& relations = player.State<Friends>().byUser;
    return relations.contains(userId) ? relations.at(userId) : None;
}

bool IsFriend(Player& player, int64_t userId) {
    const FriendStatus status = GetStatus(player, userId);
    return status == Friend || status == FavoriteFriend;
}

void Store(Player& player, int64_t userId, FriendStatus status) {
    if (status == None)
        player.State<Friends>().byUser.erase(userId);
    else
        player.State<Friends>().byUser[userId] = status;
}

/// Changes both sides. Made-up players keep no side of their own.
void Relate(Player& player, int64_t userId, FriendStatus status) {
    Store(player, userId, status);
    if (IsMadeUp(userId))
        return;
    Player other(userId, player.world);
    Store(other, player.id, status == Sent ? Pending : status);
    other.Save();
}

FriendProfile SendRequest(Player& player, int64_t userId, bool isAccept) {
    const auto profile = GetProfile(player, userId);
    const FriendStatus before = GetStatus(player, userId);
    Require(userId != player.id);
    Require(!IsFriend(player, userId), ApiStatusCode::FriendAlreadyAccepted);
    Require(!isAccept || before == Pending, ApiStatusCode::FriendRequestIsNotRegistered);
    Require(before != Sent, ApiStatusCode::FriendRequestAlreadySent);
    Require(before == Pending || !IsHiddenFromOthers(player, userId, ProfileAccessType::FriendRequestAvailable),
            ApiStatusCode::FriendRequestDenied);
    const FriendStatus after = before == Pending ? Friend : Sent;
    Relate(player, userId, after);
    return {profile, player.now, after};
}

void CancelRequest(Player& player, int64_t userId) {
    Require(!IsFriend(player, userId), ApiStatusCode::FriendAlreadyAccepted);
    Require(GetStatus(player, userId) != None, ApiStatusCode::FriendRequestIsNotRegistered);
    Relate(player, userId, None);
}

} // namespace

FEATURE(FriendRelations) {
    feature.Answer(&IFriendService::SendFriendRequestAsync, SendRequest);
    feature.Answer(&IFriendService::CancelFriendRequestAsync, CancelRequest);
    feature.Answer(&IFriendService::DeleteFriendAsync, [](Player& player, int64_t userId) {
        Require(IsFriend(player, userId), ApiStatusCode::FriendNotFound);
        Relate(player, userId, None);
    });
    feature.Answer(&IFriendService::SetFavoriteAsync, [](Player& player, int64_t userId, bool isFavorite) {
        Require(IsFriend(player, userId), ApiStatusCode::FriendNotFound);
        Store(player, userId, isFavorite ? FavoriteFriend : Friend);
    });
}

} // namespace LocalServer
