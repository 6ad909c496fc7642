/*
 * Adds up the coins of character hands and computes what a bet wins.
 */
#include "shared/masters/PokerCharacterHandMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/Rate.h"

using namespace Shared;

MASTER(PokerCharacterHandMaster)
MASTER(PokerCoinMultiplierMaster)

int PokerCharacterHandMaster::CountCoins(const std::vector<Row>& hands) {
    int coins = 0;
    for (const Row& hand : hands)
        coins += hand->CoinAmount;
    return coins;
}

float PokerCoinMultiplierMaster::GetMultiplier(PokerHandCategory hand) {
    const auto row = GetOrDefault(hand);
    // Without a row the factor is neutral: a bet of 10 wins 10.
    return row ? row->Multiplier : 1;
}

int PokerCoinMultiplierMaster::GetWin(PokerHandCategory hand, int bet) {
    // A negative product is raised to 0, so a win never takes coins away.
    return std::max(0, MultiplyByRate(bet, GetMultiplier(hand)));
}
