/*
 * Looks up any user by id, whether stored or made up. The id alone decides which: those from
 * `FirstMadeUpId` on index the roster, lower ones go to the player store. Made-up users are
 * generated anew on request, and only their profiles are kept, for one game day.
 */
#include "localserver/game/OtherPlayers.h"

#include "localserver/game/Accounts.h"
#include "localserver/game/Refusal.h"

#include <numeric>

namespace LocalServer {
namespace {

constexpr int64_t FirstMadeUpId = 100'000'001;

struct RosterEntry {
    std::string Name;
    std::string Comment;

    FIELDS(Name, Comment)
};

struct Roster {
    static constexpr std::string_view Key = "Roster";

    std::vector<RosterEntry> Players;

    FIELDS(Players)
};

UserResponse MakeUpUser(Player& player, int64_t id) {
    const RosterEntry& entry = player.world.Settings<Roster>().Players.at(size_t(id - FirstMadeUpId));
    // Seeded with the id alone, so the order of the draws below is part of the result: a new draw
    // in between changes the ones after it.
    Dice dice{uint64_t(id)};
    UserResponse user = MakeEmptyUser(id);
    GenerateHistory(user, dice.Between(10, 100), player.now);
    user.Profile->Nickname = entry.Name;
    user.Profile->Comment = entry.Comment;
    constexpr int LongestSong = 10; // other accounts that play one are listed before the made-up ones
    // One in four was seen within 50 minutes, two within 20 hours and one within 40 days.
    const int minutesAway = dice.Pick(std::array{50, 20 * 60, 20 * 60, 40 * 24 * 60});
    user.Profile->LastLoginAt = player.now.AddMinutes(-dice.Between(LongestSong, minutesAway));
    return user;
}

} // namespace

std::vector<int64_t> GetRoster(World& world) {
    std::vector<int64_t> ids(world.Settings<Roster>().Players.size());
    std::iota(ids.begin(), ids.end(), FirstMadeUpId);
    return ids;
}

bool IsMadeUp(int64_t userId) { return userId >= FirstMadeUpId; }

bool UserExists(Player& player, int64_t userId) {
    return IsMadeUp(userId) ? userId - FirstMadeUpId < std::ssize(player.world.Settings<Roster>().Players)
                            : player.world.players.Contains(userId);
}

UserResponse GetUser(Player& player, int64_t userId) {
    // The caller's own data comes from memory, so it includes what this call has changed so far.
    if (userId == player.id)
        return player.data;
    Require(UserExists(player, userId), ApiStatusCode::PlayerDataNotFound);
    return IsMadeUp(userId) ? MakeUpUser(player, userId) : player.world.players.Load(userId).data;
}

std::shared_ptr<UserProfile> GetProfile(Player& player, int64_t userId) {
    if (!IsMadeUp(userId))
        return GetUser(player, userId).Profile;
    World& world = player.world;
    // The last login is counted back from the current time, so without this cache it would move
    // with each request.
    if (std::exchange(world.profilesDay, player.Today()) != player.Today())
        world.madeUpProfiles.clear();
    auto& profile = world.madeUpProfiles[userId];
    if (!profile)
        profile = GetUser(player, userId).Profile;
    // A copy, so a caller's changes do not reach the cached profile.
    return std::make_shared<UserProfile>(*profile);
}

} // namespace LocalServer
