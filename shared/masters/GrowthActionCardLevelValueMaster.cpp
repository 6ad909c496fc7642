/*
 * Applies MASTER to the table of rates by action card level.
 */
#include "shared/masters/GrowthActionCardLevelValueMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(GrowthActionCardLevelValueMaster)
