/*
 * Holds just the MASTER line for rewards, whose rows are plain data.
 */
#include "shared/masters/RewardMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(RewardMaster)
