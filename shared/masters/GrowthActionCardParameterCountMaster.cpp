/*
 * Applies MASTER to the table of trained parameter counts by rarity.
 */
#include "shared/masters/GrowthActionCardParameterCountMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(GrowthActionCardParameterCountMaster)
