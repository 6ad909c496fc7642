/*
 * Manages friendships and the requests that lead to them. Each account stores its own view of a
 * relation: Store changes one side, and SetRelation changes both by loading and saving the other
 * account, unless that is a made-up player, who has no stored state. Requests pass the checks on
 * status, privacy and limits before SetRelation is called. Made-up friends are set up for a
 * veteran, and made-up players answer open requests when a day begins.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/multi/Room.h"
#include "localserver/features/music/OwnedSongs.h"
#include "localserver/features/profile/Privacy.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/IFriendService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

using enum FriendStatus;

constexpr int MaxRequests = 50; // in each direction

FriendStatus GetStatus(Player& player, int64_t userId) { return GetOrDefault(player.State<Friends>().byUser, userId); }

bool IsFriend(FriendStatus status) { return status == Friend || status == FavoriteFriend; }

// Changes the player's own side and checks no limits. None is stored as the absence of an entry,
// so both maps hold entries for existing relations and must be changed together.
void Store(Player& player, int64_t userId, FriendStatus status) {
    auto& friends = player.State<Friends>();
    // Read before the write below, since the date depends on the change from old to new.
    const FriendStatus before = GetStatus(player, userId);
    if (status == None) {
        friends.byUser.erase(userId);
        friends.since.erase(userId);
        return;
    }
    friends.byUser[userId] = status;
    // The date is renewed when a relation is new or when a friendship starts. Going from Pending
    // to Friend renews it, while going from Friend to FavoriteFriend keeps it.
    if (IsFriend(before) != IsFriend(status) || before == None)
        friends.since[userId] = player.now;
}

// ---- limits

int Count(Player& player, FriendStatus status) {
    // Asking for Friend counts favourites too, since both take up a place. Other statuses are
    // counted exactly.
    return int(std::ranges::count_if(player.State<Friends>().byUser, [status](auto& entry) {
        return status == Friend ? IsFriend(entry.second) : entry.second == status;
    }));
}

bool CanHaveMoreFriends(Player& player) {
    const auto level = UserExpMaster::GetOrDefault(player.data.Profile->Level.Value);
    // A level without a master row has no limit.
    return !level || Count(player, Friend) < level->MaxFriendCount;
}

// A null `other` stands for a made-up player, whose side is not limited. A new friendship needs
// room in both friend lists; a new request needs room among the sender's sent and the receiver's
// pending ones.
void CheckLimits(Player& player, Player* other, FriendStatus after) {
    if (after == Friend) {
        Require(CanHaveMoreFriends(player), ApiStatusCode::MyFriendLimitExceed);
        Require(!other || CanHaveMoreFriends(*other), ApiStatusCode::TargetFriendLimitExceed);
    } else {
        Require(Count(player, Sent) < MaxRequests, ApiStatusCode::MyFriendRequestSentLimitExceed);
        Require(!other || Count(*other, Pending) < MaxRequests, ApiStatusCode::TargetFriendPendingLimitExceed);
    }
}

// ---- requests

FriendProfile SendRequest(Player& player, int64_t userId, bool isAccept) {
    // The same call sends and accepts. If the other user has already asked, the result is a
    // friendship even when `isAccept` is false; `isAccept` merely insists that such a request
    // exists.
    const auto profile = GetProfile(player, userId);
    const FriendStatus before = GetStatus(player, userId);
    Require(userId != player.id);
    Require(!IsFriend(before), ApiStatusCode::FriendAlreadyAccepted);
    Require(!isAccept || before == Pending, ApiStatusCode::FriendRequestIsNotRegistered);
    Require(before != Sent, ApiStatusCode::FriendRequestAlreadySent);
    // Privacy and the other user's block list count for new requests alone. Someone who has asked
    // first has shown that contact is wanted.
    Require(before == Pending || (!IsHiddenFromOthers(player, userId, ProfileAccessType::FriendRequestAvailable) &&
                                  std::ranges::count(profile->CommunicationBlockList, player.id) == 0),
            ApiStatusCode::FriendRequestDenied);
    const FriendStatus after = before == Pending ? Friend : Sent;
    std::optional<Player> other;
    // This copy of the other account serves the check of the limits. SetRelation loads the account
    // again and saves its own copy.
    if (!IsMadeUp(userId))
        other.emplace(userId, player.world);
    CheckLimits(player, other ? &*other : nullptr, after);
    SetRelation(player, userId, after);
    return {profile, player.now, after};
}

void CancelRequest(Player& player, int64_t userId) {
    // What passes both checks is Sent or Pending, so this call withdraws one's own request as well
    // as declining someone else's.
    Require(!IsFriend(GetStatus(player, userId)), ApiStatusCode::FriendAlreadyAccepted);
    Require(GetStatus(player, userId) != None, ApiStatusCode::FriendRequestIsNotRegistered);
    SetRelation(player, userId, None);
}

// ---- the list

/// Who was here last comes first, so that those who play now are easy to invite.
std::vector<FriendProfile> GetFriends(Player& player, int musicId) {
    std::vector<FriendProfile> friends;
    const auto& rooms = player.world.Memory<Rooms>();
    for (const auto& [userId, status] : player.State<Friends>().byUser) {
        if (!UserExists(player, userId))
            continue;
        FriendProfile& entry = friends.emplace_back();
        entry.Profile = GetProfile(player, userId);
        if (rooms.IsPlaying(userId))
            entry.Profile->LastLoginAt = player.now; // rooms need no calls that renew it
        entry.CreatedAt = player.State<Friends>().since[userId];
        entry.Status = status;
        // Without a song, the fields about owning and gifting it keep their defaults.
        if (musicId == 0)
            continue;
        entry.MusicOwned = OwnsSong(player, userId, musicId);
        entry.IsMusicFavorite = std::ranges::count(GetWishedSongs(player, userId), musicId) > 0;
        entry.GiftingEnabled = !IsHiddenFromOthers(player, userId, ProfileAccessType::MusicPresent);
    }
    // The latest login comes first, and friends with equal times keep the order of the map.
    std::ranges::stable_sort(friends, std::greater(), [](const auto& entry) { return entry.Profile->LastLoginAt; });
    return friends;
}

// ---- made-up players

/// Every fifth made-up player is a friend, and every third of these a favourite one. Some requests are pending in each
/// direction.
void MakeFriends(Player& player, const VeteranPrepared&) {
    // The pattern repeats after 15 users, counted from the end of the roster: the last user is a
    // favourite, the third from last has sent a request, and the sixteenth from last is a
    // favourite again.
    constexpr std::array Pattern{FavoriteFriend, None, Pending, Sent, None, Friend, None, None,
                                 None,           None, Friend,  None, Sent, None,   None};
    auto& friends = player.State<Friends>();
    const auto roster = GetRoster(player.world);
    for (size_t i = 0; i < roster.size(); ++i)
        if (const FriendStatus status = Pattern[i % Pattern.size()]; status != None) {
            const int64_t userId = roster[roster.size() - 1 - i];
            friends.byUser[userId] = status;
            // Requests that the player sent date from now, so AcceptRequests leaves them open
            // until the next day. Other relations are 1 to 90 days old, with dice made from the
            // user's id.
            friends.since[userId] =
                status == Sent ? player.now : player.now.AddDays(-Dice(uint64_t(userId)).Between(1, 90));
        }
}

/// Made-up players accept requests by the next day.
void AcceptRequests(Player& player, const DayBegan&) {
    // A copy, because Store writes to the map during the loop.
    const auto relations = player.State<Friends>().byUser;
    // A request sent late yesterday is accepted today, and one sent today waits. The limit is
    // checked anew for each request, as each acceptance takes a place; those that find no room
    // stay Sent.
    for (const auto& [userId, status] : relations)
        if (status == Sent && IsMadeUp(userId) && player.State<Friends>().since[userId] < player.Today() &&
            CanHaveMoreFriends(player))
            Store(player, userId, Friend);
}

} // namespace

// The player's own side changes in memory, while the other account is loaded, changed and saved at
// once. Sent is mirrored as Pending, and other statuses are mirrored as they are.
void SetRelation(Player& player, int64_t userId, FriendStatus status) {
    Store(player, userId, status);
    if (IsMadeUp(userId) || !UserExists(player, userId)) // made-up players have no stored relations
        return;
    Player other(userId, player.world);
    Store(other, player.id, status == Sent ? Pending : status);
    other.Save();
}

FEATURE(FriendRelations) {
    feature.Answer(&IFriendService::GetFriendListAsync, GetFriends);
    feature.Answer(&IFriendService::SendFriendRequestAsync, SendRequest);
    feature.Answer(&IFriendService::CancelFriendRequestAsync, CancelRequest);
    feature.Answer(&IFriendService::DeleteFriendAsync, [](Player& player, int64_t userId) {
        Require(IsFriend(GetStatus(player, userId)), ApiStatusCode::FriendNotFound);
        SetRelation(player, userId, None);
    });
    feature.Answer(&IFriendService::SetFavoriteAsync, [](Player& player, int64_t userId, bool isFavorite) {
        Require(IsFriend(GetStatus(player, userId)), ApiStatusCode::FriendNotFound);
        // Store and not SetRelation, because a favourite is one-sided: the other user's view must
        // not change.
        Store(player, userId, isFavorite ? FavoriteFriend : Friend);
    });
    feature.On<ProfileViewed>([](Player& player, const ProfileViewed& viewed) {
        viewed.profile.FriendStatus = GetStatus(player, viewed.profile.Profile->Id);
    });
    feature.Notify(NotificationType::FriendRequest, [](Player& player) { return Count(player, Pending); });
    feature.On<VeteranPrepared>(MakeFriends);
    feature.On<DayBegan>(AcceptRequests);
    feature.On<AccountDeleted>([](Player& player, auto&) {
        // A copy, because ending a relation erases its entry from the map that would be walked.
        const auto relations = player.State<Friends>().byUser;
        for (const auto& [userId, status] : relations)
            SetRelation(player, userId, None);
    });
    feature.On<LoggedIn>([](Player& player, const LoggedIn& login) {
        for (auto& [userId, date] : player.State<Friends>().since)
            login.Correct(date);
    });
}

} // namespace LocalServer
