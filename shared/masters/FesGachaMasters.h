#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct GachaDrawMaster;
struct GachaMaster;

// The roulette of a festival gacha: draws fill a gauge, and at certain values a trigger rolls effects for the next
// draws.

ENUM(FesGachaBuffEffectType, RarityUp = 1, ReplaceTable, StockPresent, AddRoulettePoint, ReplaceTableWithUniquePick)

struct FesGachaBuffEffectMaster : MasterBase<int, FesGachaBuffEffectMaster> {
    int Id = 0;
    FesGachaBuffEffectType EffectType{};
    std::vector<int> EffectAmounts;

    FIELDS(Id, EffectType, EffectAmounts)
};

struct FesGachaBuffLotteryMaster : MasterBase<int, FesGachaBuffLotteryMaster> {
    int Id = 0;
    std::string Name;
    int Rate = 0;
    bool HasPrizeEffect = false;
    std::vector<int> EffectIds;

    std::vector<FesGachaBuffEffectMaster::Row> Effects() const { return GetRows<FesGachaBuffEffectMaster>(EffectIds); }

    FIELDS(Id, Name, Rate, HasPrizeEffect, EffectIds)
};

struct FesGachaBuffTriggerMaster : MasterBase<int, FesGachaBuffTriggerMaster> {
    int Id = 0;
    int GachaId = 0;
    std::string Name;
    int TriggerAmount = 0; ///< of the gauge; 0 for any
    std::vector<int> LotteryIds;

    std::vector<FesGachaBuffLotteryMaster::Row> Lotteries() const {
        return GetRows<FesGachaBuffLotteryMaster>(LotteryIds);
    }

    static std::vector<Row> GetTriggers(const GachaMaster& gacha);
    /// 0 for a gacha without a gauge.
    static int GetGaugeMaxValue(const GachaMaster& gacha);
    /// The trigger that the next ten draws would reach, or null.
    static Row GetNextTrigger(const GachaMaster& gacha, int gaugeAmount);

    std::string GetDiskTexturePath() const;
    std::string GetRewardsTexturePath() const;

    FIELDS(Id, GachaId, Name, TriggerAmount, LotteryIds)
};

/// The points that a draw adds to the gauge. Keyed by draw.
struct FesGachaPointGainMaster : MasterBase<int, FesGachaPointGainMaster> {
    int DrawId = 0;
    int GainAmount = 0;

    /// Null if the draw was removed.
    RowOf<GachaDrawMaster> TargetDraws() const;

    FIELDS(DrawId, GainAmount)
};

} // namespace Shared
