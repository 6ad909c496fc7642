#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/masters/StockMaster.h"

namespace Shared {

// The slot machine of an event.

/// The results of a spin, as the tables number them.
struct SlotOutcome {
    static constexpr int Jackpot = 1, Win = 2, Loss = 3;
};

struct SlotRewardMaster : MasterBase<int, SlotRewardMaster> {
    int Id = 0;
    int StockId = 0;
    int Amount = 0; ///< for the smallest bet
    int NormalRate = 0;
    int ChanceTimeRate = 0;
    int EffectId = 0; ///< the result: a `SlotOutcome`
    int CardId = 0;   ///< the card whose illustration the reels show, or 0
    int StampId = 0;

    StockMaster::Row Stock() const { return StockMaster::Get(StockId); }

    FIELDS(Id, StockId, Amount, NormalRate, ChanceTimeRate, EffectId, CardId, StampId)
};

ENUM(SlotEffectPhase, None, SD, Reach, Stamp = 4, UnitLogo = 8, FlavorText = 16, Shutdown = 32, Card = 64)

/// How a spin plays out.
struct SlotEffectMaster : MasterBase<int, SlotEffectMaster> {
    int Id = 0;
    int EffectId = 0; ///< the result: a `SlotOutcome`
    int Phase = 0;    ///< flags of `SlotEffectPhase`
    int NormalRate = 0;
    int ChanceTimeRate = 0;
    int ToChanceRate = 0;

    bool Has(SlotEffectPhase phase) const { return Phase & int(phase); }

    FIELDS(Id, EffectId, Phase, NormalRate, ChanceTimeRate, ToChanceRate)
};

/// Keyed by event.
struct SlotSpecificBonusMaster : MasterBase<int, SlotSpecificBonusMaster> {
    int EventId = 0;
    std::vector<int> BonusCardIds;

    FIELDS(EventId, BonusCardIds)
};

/// The chance after a number of spins.
struct SlotVanticBonusGaugeMaster : MasterBase<int, SlotVanticBonusGaugeMaster> {
    int Id = 0;
    int ChanceRateBorder = 0;
    int ChanceRate = 0;

    static int MaxChanceRateBorder();
    static Row CurrentChanceRateMaster(int currentCount);

    FIELDS(Id, ChanceRateBorder, ChanceRate)
};

} // namespace Shared
