/*
 * Finds the roulette triggers that belong to a gacha and derives from them how long its gauge is
 * and which trigger comes next. Both answers filter the trigger table by gacha id on each call.
 * The gauge's present value isn't stored here, so callers pass it in.
 */
#include "shared/masters/FesGachaMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/GachaDrawMaster.h"

using namespace Shared;

MASTER(FesGachaBuffEffectMaster)
MASTER(FesGachaBuffLotteryMaster)
MASTER(FesGachaBuffTriggerMaster)
MASTER(FesGachaPointGainMaster)

namespace Shared {

std::vector<FesGachaBuffTriggerMaster::Row> FesGachaBuffTriggerMaster::GetTriggers(const GachaMaster& gacha) {
    return Where([&](auto& row) { return row->GachaId == gacha.Id; }).ToList();
}

// The gauge ends at the highest trigger: amounts of 30, 50 and 100 give 100. Triggers with amount
// 0 don't extend it.
int FesGachaBuffTriggerMaster::GetGaugeMaxValue(const GachaMaster& gacha) {
    int most = 0;
    if (gacha.Type == GachaType::FesRoulette)
        for (const Row& trigger : GetTriggers(gacha))
            most = std::max(most, trigger->TriggerAmount);
    return most;
}

FesGachaBuffTriggerMaster::Row FesGachaBuffTriggerMaster::GetNextTrigger(const GachaMaster& gacha, int gaugeAmount) {
    constexpr int DrawsAtOnce = 10;
    Row next;
    // The match is exact, not "at least": with triggers at 30 and 50, a gauge of 20 finds the
    // first, 40 the second and 30 none. An amount of 0 fits any gauge value. If several triggers
    // fit, the last one in the list wins.
    for (const Row& trigger : GetTriggers(gacha))
        if (trigger->TriggerAmount == 0 || trigger->TriggerAmount == gaugeAmount + DrawsAtOnce)
            next = trigger;
    return next;
}

std::string FesGachaBuffTriggerMaster::GetDiskTexturePath() const {
    return Format("ondemand/gacha/fesGachaRoulette/disk/disk_{0}.png", Id);
}
std::string FesGachaBuffTriggerMaster::GetRewardsTexturePath() const {
    return Format("ondemand/gacha/fesGachaRoulette/reward/reward_{0}.png", Id);
}

RowOf<GachaDrawMaster> FesGachaPointGainMaster::TargetDraws() const { return GachaDrawMaster::GetOrDefault(DrawId); }

} // namespace Shared
