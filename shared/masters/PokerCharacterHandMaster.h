#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Characters that earn coins when a hand shows all of them.
struct PokerCharacterHandMaster : MasterBase<int, PokerCharacterHandMaster> {
    int Id = 0;
    std::string Name;
    int CoinAmount = 0;
    std::vector<int> CharacterIds;

    /// What they earn together.
    static int CountCoins(const std::vector<Row>& hands);

    FIELDS(Id, Name, CoinAmount, CharacterIds)
};

/// The factor by which a hand multiplies the coins. Keyed by hand.
struct PokerCoinMultiplierMaster : MasterBase<PokerHandCategory, PokerCoinMultiplierMaster> {
    PokerHandCategory Hand{};
    float Multiplier = 0;

    /// 1 for a hand without a row.
    static float GetMultiplier(PokerHandCategory hand);
    /// What a bet wins with that hand, without the fraction.
    static int GetWin(PokerHandCategory hand, int bet);

    FIELDS(Hand, Multiplier)
};

} // namespace Shared
