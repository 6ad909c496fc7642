/*
 * Applies MASTER to the exam and season tables, and resolves an exam's mission ids to rows here
 * because the header only forward-declares MissionDetailMaster.
 */
#include "shared/masters/GradeMusicListMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/MissionMasters.h"

using namespace Shared;

MASTER(GradeMusicListMaster)
MASTER(GradeSeasonMaster)

namespace Shared {

RowOf<MissionDetailMaster> GradeMusicListMaster::Mission() const { return MissionDetailMaster::Get(MissionId); }

std::vector<RowOf<MissionDetailMaster>> GradeMusicListMaster::OpenConditionMissionDetails() const {
    return GetRows<MissionDetailMaster>(OpenConditionMissionDetailIds);
}

} // namespace Shared
