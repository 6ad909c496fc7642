#pragma once
#include "localserver/game/Dice.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace LocalServer {

struct CardChance {
    int cardId;
    double percent;
};
using Odds = std::vector<CardChance>;

/// How a wheel or the player's choice changes the odds. Factors multiply a chance, up to a total of 100 %.
struct OddsChanges {
    std::vector<int> requested; ///< the cards that the player chose for a remaster gacha
    int pickUpFactor = 1;       ///< for the featured cards
    int rarityFactor = 1;       ///< for the highest rarities
};

/// The chance of each card of a gacha with these rates. Draws and the odds panel both use it.
Odds GetOdds(const GachaMaster& gacha, const GachaTableRateMaster& rates, int pickUpPercent,
             const OddsChanges& changes = {});

int PickCard(Dice& dice, const Odds& odds);

/// The odds as players read them, the highest rarities first.
GachaRateTab DescribeOdds(std::string name, const Odds& odds);

} // namespace LocalServer
