#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// Stores a new account and returns its id. It begins with the tutorial, unless `World` says otherwise.
int64_t CreateAccount(World& world);

/// Grants cards that are strong enough for a first song. If the player shows no card on the profile yet, the first of
/// them is shown.
Inventory GiveFirstCards(Player& player, const std::vector<int>& ids);

/// A user at level 1 who has empty decks and owns nothing.
UserResponse MakeEmptyUser(int64_t id);

/// Makes up the past of a user who has come `progress` percent of the way through the game: level, cards, main deck,
/// equipment, honors and records. It follows the tables, so new content appears in it by itself.
void GenerateHistory(UserResponse& user, int progress, DateTime now);

/// The average of the user's 20 best song ratings, or of all if there are fewer.
int GetTotalRating(const UserResponse& user);

} // namespace LocalServer
