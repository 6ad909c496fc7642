#include "shared/masters/GrowthSpecificBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(GrowthSpecificBonusMaster)
