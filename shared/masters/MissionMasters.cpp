/*
 * Computes the current period of a mission group, which panels a mileage rank may play, and the
 * rewards of panels and missions. Panels reach their category through their group, and reward ids
 * are resolved with lookups that throw when a row is missing.
 */
#include "shared/masters/MissionMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/RewardMaster.h"

using namespace Shared;

MASTER(CommandMaster)
MASTER(MissionGroupMaster)
MASTER(MissionPanelMaster)
MASTER(MissionDetailMaster)
MASTER(AchievementMaster)
MASTER(CharacterMissionMaster)
MASTER(BeginnersMissionMaster)
MASTER(MissionUIColorChangeMaster)
MASTER(MissionUIImageOverwriteMaster)

namespace Shared {

std::pair<DateTime, DateTime> MissionGroupMaster::GetMissionOpenPeriod(DateTime now) const {
    // A daily reset passes 1 and leaves ResetValue unread.
    const int length = ResetType == DateSelectCategory::Daily ? 1 : ResetValue;
    const ResetPeriod period = GetResetPeriod(ResetType, length, StartDate, now);
    // Ends one second before the next reset, so that periods do not overlap: a reset at 04:00:00
    // gives 03:59:59. Both ends are then kept within the group's own dates.
    return {std::max(period.Start, StartDate), std::min(period.Next.AddSeconds(-1), EndDate)};
}

std::string MissionGroupMaster::GetBannerImagePath(int index) const {
    return Format("ondemand/mission/banner_{0}_{1}.png", Id, index);
}

std::vector<RowOf<RewardMaster>> MissionPanelMaster::AllCompleteRewards() const {
    return GetRows<RewardMaster>(AllCompleteRewardIds);
}

bool MissionPanelMaster::IsPlayableMileageRank(MileageRank rank) const {
    return MileageRanks.empty() || std::ranges::find(MileageRanks, rank) != MileageRanks.end();
}

int MissionPanelMaster::GetMaximumPlayableMonthlyMissionStep(MileageRank rank) {
    int step = 0;
    // Takes the maximum over the whole table, so row order does not matter. No dates are compared,
    // so groups outside their term count too.
    for (auto& panel : GetList())
        if (panel->IsPlayableMileageRank(rank) && panel->Group()->Category == MissionCategory::Monthly)
            step = std::max(step, panel->Step);
    return step;
}

std::vector<RowOf<RewardMaster>> IMissionDetail::Rewards() const { return GetRows<RewardMaster>(RewardIds); }
RowOf<RewardMaster> IMissionDetail::GetRewardMaster() const {
    // The empty test must come first, as front() is undefined on an empty list.
    return RewardIds.empty() ? nullptr : RewardMaster::Get(RewardIds.front());
}

std::string AchievementMaster::NotifyGroupName() const { return ToText(DefinedGameTextType::Achievement); }
std::string CharacterMissionMaster::NotifyGroupName() const { return ToText(DefinedGameTextType::CharacterMission); }

} // namespace Shared
