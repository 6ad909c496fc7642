#pragma once
#include "shared/events/Enums.h"
#include "shared/player/UserProfile.h"

namespace Shared {

/// A rank in a ranking.
struct EventRank {
    /// The number of a ranking that is not one of several days.
    static constexpr int MainNumber = 0;

    int Point = 0;
    int Rank = 0; ///< 0 when not ranked
    std::shared_ptr<Shared::UserProfile> UserProfile;

    FIELDS(Point, Rank, UserProfile)
};

/// The player's ranks by aggregation and number.
using EventRanks = OrderedMap<std::pair<int, int>, EventRank>;

/// The player data common to all kinds of events.
struct EventDataBase {
    EventRanks Ranks;

    FIELDS(Ranks)
};

} // namespace Shared
