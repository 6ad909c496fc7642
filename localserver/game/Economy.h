#pragma once
#include "localserver/Namespace.h"
#include "shared/player/Reward.h"

namespace LocalServer {

/// The gifts for new players and the rewards of a live, from `content/server/Economy.json`.
struct Economy {
    static constexpr std::string_view Key = "Economy";

    std::vector<Reward> NewPlayer;
    std::vector<int> CardsWithoutTutorial; ///< for new players who skip it and its draw
    // What the first cards have grown to. Their power is proportional to the level, and level 1 scores next to nothing.
    int FirstCardLevel = 1;
    int FirstCardLimitBreaks = 0;
    std::vector<Reward> Live; ///< for a cleared live, per point of voltage
    // Experience and affection for a cleared live, per point of voltage.
    int UserExp = 10;
    int UnitExp = 10;
    int CardExp = 10;
    int CardAffection = 1;
    std::vector<Reward> Companion;              ///< the same for each other player, in a room
    std::vector<Reward> RepeatedWithoutVoltage; ///< for a live of a series that costs no voltage
    int ShellsForOwned = 0; ///< how much Radovirire comes in place of a song, a title or the like that the player owns

    FIELDS(NewPlayer, CardsWithoutTutorial, FirstCardLevel, FirstCardLimitBreaks, Live, UserExp, UnitExp, CardExp,
           CardAffection, Companion, RepeatedWithoutVoltage, ShellsForOwned)
};

} // namespace LocalServer
