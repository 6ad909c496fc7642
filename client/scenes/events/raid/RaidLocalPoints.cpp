/*
 * Gathers a player's points on the bosses of a raid and fills the list cells that show them.
 * LoadRaidLocalPointsAsync merges the server's counts with the master data into one map, and
 * GetSharedLocalPoints reduces that map to the points that every boss in it has reached. The boss
 * cell measures its points against the rows of one boss, while the reward cell looks up the map in
 * the list's context, so that context must be set before the rows are shown.
 */
#include "client/scenes/events/raid/RaidLocalPoints.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IEventRaidService.h"

COMPONENT(Zav::RaidBossLocalPointCellView)
COMPONENT(Zav::RaidBossLocalPointSelectListView)
COMPONENT(Zav::LocalPointRewardCell)
COMPONENT(Zav::LocalPointRewardsView)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

Task<RaidLocalPoints> LoadRaidLocalPointsAsync(EventMaster::Row event) {
    const OrderedMap<int, int> counted =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventRaidService>().GetBossLocalPointsAsync(event->Id), event);
    RaidLocalPoints points;
    // A boss with counted points stays in the map after its term has ended. One without a count
    // enters with 0 points, and only while its term is valid.
    for (const int id : RaidBossLocalPointGroupMaster::GetSingleBossIds(event->Id))
        if (counted.contains(id) || IsValidTerm(*RaidBossMaster::Get(id)))
            points[id] = GetOrDefault(counted, id);
    co_return points;
}

SharedLocalPoints GetSharedLocalPoints(const RaidLocalPoints& localPoints) {
    if (localPoints.empty())
        return {};
    std::vector<int> bossIds;
    int least = INT_MAX;
    // The boss with the fewest points decides: with 300, 120 and 500 the shared points are 120.
    for (const auto& [bossId, points] : localPoints) {
        bossIds.push_back(bossId);
        least = std::min(least, points);
    }
    return {least, RaidBossLocalPointGroupMaster::GetBossesAllMinBonusDetailMasters(bossIds)};
}

// ---- a boss

void RaidBossLocalPointCellView::UpdateData(const std::pair<int, int>& data) {
    const auto [bossId, points] = data;
    const auto rows = RaidBossLocalPointGroupMaster::GetSingleBossBonusDetailMasters(bossId);
    // Takes the rows to be in ascending order of points: the first one above the player's points
    // is the next reward, and the last one sets the length of the gauge. Once the last is reached,
    // the reward icon is hidden and the name of the last bonus stays.
    const auto next =
        std::ranges::find_if(rows, [points = points](auto& row) { return row->Bonus()->LocalPoint > points; });
    const int last = rows.empty() ? 0 : rows.back()->Bonus()->LocalPoint;
    SetActiveFromParent(*_nextReward, next != rows.end());
    if (next != rows.end())
        _nextReward->SetIconAsync(ToReward(**next), false, _loadRewardCanceller.Token()).Forget();
    _pointName->SetText(next != rows.end() ? (*next)->Bonus()->Name : rows.empty() ? "" : rows.back()->Bonus()->Name);
    _pointText->SetText(Format("{0:#,0}/{1:#,0}", std::min(points, last), last));
    _gauge->Initialize(GaugeMilestone::LocalPoints{bossId, points});
    _gauge->SetFillAmount(points < last ? float(points) / float(last) : 1);
    // The product is 64 bits wide because 30,000,000 points times 100 no longer fit an int. Any
    // points at all show as at least 1: 3 of 1000 gives 0 and is raised to 1.
    const int percent = last > 0 ? int(int64_t(points) * 100 / last) : 0;
    _percentageBeforePoint->SetText(std::to_string(points > 0 ? std::max(percent, 1) : 0));
    BindAsync(TextureCache::Instance().GetOrLoadAsync(RaidBossMaster::Get(bossId)->GetRoomBannerTexturePath()),
              *_backgroundImage, _loadIconCanceller.Token())
        .Forget();
}

// ---- rewards

void LocalPointRewardCell::UpdateData(const RaidBossLocalPointBonusDetailMaster::Row& raidBossLocalPoint) {
    const auto bonus = raidBossLocalPoint->Bonus();
    const Reward reward = ToReward(*raidBossLocalPoint);
    _rewardPointText->SetText(
        Format(Context().IsAllBossReward ? Text::AllRaidLocalPointRewardText : Text::RaidLocalPointRewardCellText,
               ToText(Text::RaidLocalPointName) + " ", bonus->LocalPoint));
    _rewardText->SetText(reward.NameAndNum());
    _stockRewardIcon->SetIconAsync(reward, false, _loadIconCanceller.Token()).Forget();
    const auto bossIds = bonus->Group()->BossIds;
    // A boss that is not in the map counts as 0, so the mark waits until each boss of the group
    // has reached the points.
    _receivedObject->SetActive(std::ranges::all_of(
        bossIds, [&](int id) { return GetOrDefault(Context().LocalPoints, id) >= bonus->LocalPoint; }));
}

void LocalPointRewardsView::Show(RaidBossLocalPointGroupMaster::Details rows, int points) {
    // Both halves keep their order: with 200 points, rows for 100, 200, 300 and 400 become 300,
    // 400, 100, 200. A row that is met exactly counts as reached, as in the cell.
    std::ranges::stable_partition(rows, [=](auto& row) { return row->Bonus()->LocalPoint > points; });
    SetList(std::move(rows));
}

} // namespace Zav
