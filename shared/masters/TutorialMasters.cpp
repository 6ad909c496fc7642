/*
 * Applies MASTER to the tutorial's row types and resolves a navigation's mission, whose type the
 * header only forward-declares.
 */
#include "shared/masters/TutorialMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/MissionMasters.h"

using namespace Shared;

MASTER(TutorialButtonMaster)
MASTER(TutorialNavigationMaster)
MASTER(TutorialMusicMaster)

namespace Shared {

RowOf<MissionDetailMaster> TutorialNavigationMaster::Mission() const { return MissionDetailMaster::Get(MissionId); }

} // namespace Shared
