/*
 * Applies MASTER to the four help tables that the header declares.
 */
#include "shared/masters/HelpMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(HelpCategoryMaster)
MASTER(HelpMaster)
MASTER(TipsHelpMaster)
MASTER(SceneGroupTipsMaster)
