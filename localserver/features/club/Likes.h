#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// The players who got a like from this player today, by reason. Everybody can be liked once a day for each reason.
struct SentLikes {
    static constexpr std::string_view Key = "SentLikes";

    std::map<LikeCategory, std::set<int64_t>> today; ///< the receivers

    /// `None` for the player.
    LikeAvailable GetAvailable(const Player& player, LikeCategory category, int64_t userId) const;

    FIELDS(today)
};

} // namespace LocalServer
