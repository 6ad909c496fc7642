/*
 * Applies MASTER to the table of training effects by card level.
 */
#include "shared/masters/GrowthActionCardValueMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(GrowthActionCardValueMaster)
