/*
 * Applies a campaign's multiplier to a value and finds the mileage rank for a number of points.
 */
#include "shared/masters/CampaignMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/Rate.h"
#include "shared/masters/Term.h"

using namespace Shared;

MASTER(CampaignMaster)
MASTER(CampaignNoticeMaster)
MASTER(CampaignButtonMaster)
MASTER(UserInviteCampaignMaster)
MASTER(MileageMaster)

namespace Shared {

int GetValue(CampaignCategory category, DateTime now, int value) {
    auto campaign = CampaignMaster::GetOrDefault(category);
    // Without a running campaign the value passes through unchanged.
    return campaign && IsValidTerm(*campaign, now) ? MultiplyByRate(value, campaign->Rate) : value;
}

MileageMaster::Row MileageMaster::Get(int point) {
    Row reached;
    // The last match wins, so the rows must come in ascending NeedMilePoint: with 0, 100 and 300,
    // 150 points end at the row for 100.
    for (const Row& row : Where([=](auto& row) { return row->NeedMilePoint <= point; }))
        reached = row;
    return reached ? reached : throw Error("no mileage rank begins below its first point");
}

} // namespace Shared
