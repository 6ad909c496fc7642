/*
 * Collects the point rewards of raid bosses by following three tables: a group names its bosses,
 * bonuses point to the group, and details point to the bonus. The public methods differ in how
 * they choose groups; GetDetails then gathers the rewards of a chosen group, and Sorted puts them
 * in order of points. Boss ids are tied to an event through RaidBossMaster.
 */
#include "shared/masters/RaidRewardMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/RaidBossMaster.h"

using namespace Shared;

MASTER(RaidBossHpBonusMaster)
MASTER(RaidBossHpBonusDetailMaster)
MASTER(RaidBossLocalPointGroupMaster)
MASTER(RaidBossLocalPointBonusMaster)
MASTER(RaidBossLocalPointBonusDetailMaster)
MASTER(EventRaidResourceOverwriteMaster)

namespace Shared {
namespace {

using Details = RaidBossLocalPointGroupMaster::Details;

// A boss id without a row belongs to no event, so groups that name one are passed over instead of
// throwing.
bool BelongsTo(int bossId, int eventId) {
    auto boss = RaidBossMaster::GetOrDefault(bossId);
    return boss && boss->EventId == eventId;
}

// Details come out in the table order of their bonuses, which need not be the order of points.
Details GetDetails(const RaidBossLocalPointGroupMaster& group) {
    Details details;
    for (auto& bonus :
         RaidBossLocalPointBonusMaster::Where([&](auto& bonus) { return bonus->GroupId == group.GroupId; }))
        for (auto& detail :
             RaidBossLocalPointBonusDetailMaster::Where([&](auto& detail) { return detail->BonusId == bonus->Id; }))
            details.push_back(detail);
    return details;
}

Details Sorted(Details details) {
    // Details of the same bonus share its points, so the id settles their order. Each comparison
    // looks up both bonuses, which exist because GetDetails found the details through them.
    std::ranges::sort(details, {}, [](auto& detail) { return std::pair(detail->Bonus()->LocalPoint, detail->Id); });
    return details;
}

} // namespace

std::vector<int> RaidBossLocalPointGroupMaster::GetSingleBossIds(int eventId) {
    std::vector<int> ids;
    for (auto& group : GetList())
        if (group->BossIds.size() == 1 && BelongsTo(group->BossIds.front(), eventId))
            ids.push_back(group->BossIds.front());
    return ids;
}

RaidBossLocalPointGroupMaster::Details RaidBossLocalPointGroupMaster::GetSingleBossBonusDetailMasters(int bossId) {
    // The whole list must equal the one boss; a group that has it among others does not match.
    return Sorted(GetDetails(*First([=](auto& group) { return group->BossIds == std::vector{bossId}; })));
}

RaidBossLocalPointGroupMaster::Details
RaidBossLocalPointGroupMaster::GetBossesAllMinBonusDetailMasters(std::span<const int> bossIds) {
    // The first group in the table that holds all these bosses wins, even if it holds more. An
    // empty list of ids matches the first group there is.
    auto group = FirstOrDefault([&](auto& group) {
        return std::ranges::all_of(
            bossIds, [&](int id) { return std::ranges::find(group->BossIds, id) != group->BossIds.end(); });
    });
    return group ? Sorted(GetDetails(*group)) : Details();
}

RaidBossLocalPointGroupMaster::Details RaidBossLocalPointGroupMaster::GetMultiBossBonusDetailMasters(int eventId) {
    Details details;
    for (auto& group : GetList())
        if (group->BossIds.size() > 1 &&
            std::ranges::all_of(group->BossIds, [=](int id) { return BelongsTo(id, eventId); }))
            std::ranges::copy(GetDetails(*group), std::back_inserter(details));
    return details;
}

} // namespace Shared
