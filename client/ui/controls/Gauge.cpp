/*
 * Places marks along a gauge at rates between 0 and 1. The raid boss overloads turn HP bonuses or
 * local point thresholds into such rates and pass them to the overload for plain rates, which does
 * all the creating and destroying of marks.
 */
#include "client/ui/controls/Gauge.h"

#include "shared/events/EventRaid.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"

COMPONENT(Zav::Gauge)
COMPONENT(Zav::GaugeMilestone)
COMPONENT(Zav::GaugeSubBalloon)

namespace Zav {

void GaugeMilestone::Initialize(const std::vector<float>& milestoneAmountRates) {
    for (const auto& mark : std::exchange(_marks, {}))
        mark->Destroy();
    // The base is only a pattern for the copies, so it stays hidden and each copy is activated
    // separately.
    _milestoneBase->gameObject().SetActive(false);
    for (float rate : milestoneAmountRates) {
        if (rate == 0 || rate == 1)
            continue;
        GameObject& mark = *_marks.emplace_back(_milestoneBase->gameObject().Copy(_milestoneBase->Parent()));
        // Anchored at its relative position, because the gauge may be resized later.
        RectTransform& rect = mark.rect();
        rect.SetAnchors({rate, rect.AnchorMin().y}, {rate, rect.AnchorMax().y});
        rect.SetAnchoredPosition({0, rect.AnchoredPosition().y});
        mark.SetActive(true);
    }
}

void GaugeMilestone::Initialize(const RaidBossInfo& bossInfo) {
    std::vector<float> rates;
    // Without a master the list stays empty, which still removes the old marks.
    if (const auto boss = bossInfo.Master())
        for (const auto& bonus : RaidBossHpBonusMaster::GetList())
            if (bonus->AggregationId == bossInfo.BossId) {
                const float rate = boss->GetHpRate(bonus->Hp);
                // When the HP increases, the position is mirrored: a rate of 0.25 is marked at
                // 0.75.
                rates.push_back(boss->IsIncreaseHpMode() ? 1 - rate : rate);
            }
    Initialize(rates);
}

void GaugeMilestone::Initialize(LocalPoints data) {
    // The set drops duplicates and sorts, so its last element is the highest. Thresholds of 100,
    // 200 and 400 give 0.25, 0.5 and 1, and the last gets no mark.
    std::set<int> thresholds;
    for (const auto& detail : RaidBossLocalPointGroupMaster::GetSingleBossBonusDetailMasters(data.BossId))
        thresholds.insert(detail->Bonus()->LocalPoint);
    std::vector<float> rates;
    for (int points : thresholds)
        if (points > 0)
            rates.push_back(float(points) / float(*thresholds.rbegin()));
    Initialize(rates);
}

} // namespace Zav
