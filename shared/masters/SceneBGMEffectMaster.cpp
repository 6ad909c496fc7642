/*
 * Holds just the MASTER line for screen sound settings, which are plain data.
 */
#include "shared/masters/SceneBGMEffectMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SceneBGMEffectMaster)
