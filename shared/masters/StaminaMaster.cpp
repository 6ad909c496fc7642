/*
 * Applies the MASTER macro to the row type of the stamina table.
 */
#include "shared/masters/StaminaMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(StaminaMaster)
