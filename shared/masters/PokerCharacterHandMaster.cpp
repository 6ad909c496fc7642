#include "shared/masters/PokerCharacterHandMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(PokerCharacterHandMaster)
MASTER(PokerCoinMultiplierMaster)

float PokerCoinMultiplierMaster::GetMultiplier(PokerHandCategory hand) {
    const auto row = GetOrDefault(hand);
    return row ? row->Multiplier : 1;
}

int PokerCoinMultiplierMaster::GetWin(PokerHandCategory hand, int bet) {
    return int(std::clamp<double>(double(GetMultiplier(hand)) * bet, 0, INT_MAX));
}
