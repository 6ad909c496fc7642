#include "shared/masters/VadozaderMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(VadozaderThemeMaster)
MASTER(VadozaderFreePlayCountMaster)
MASTER(ComicMaster)
