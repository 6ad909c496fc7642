#pragma once
#include "localserver/Namespace.h"
#include "shared/player/Reward.h"

namespace LocalServer {

/// What the server gives away, as `content/server/Economy.json` says it.
struct Economy {
    std::vector<Reward> NewPlayer; ///< what everybody begins with
    std::vector<Reward> Live;      ///< what a song brings that was played to its end, for each point of voltage
    // The same for the experience of the player, of the units and of the cards in the deck, and for their affection.
    int UserExp = 10;
    int UnitExp = 10;
    int CardExp = 10;
    int CardAffection = 1;
    std::vector<Reward> RepeatedWithoutVoltage; ///< the little that a live of a series brings for nothing

    FIELDS(NewPlayer, Live, UserExp, UnitExp, CardExp, CardAffection, RepeatedWithoutVoltage)
};

} // namespace LocalServer
