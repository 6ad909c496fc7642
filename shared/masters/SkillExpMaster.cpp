/*
 * Holds just the MASTER line for skill experience, whose rows are plain data.
 */
#include "shared/masters/SkillExpMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SkillExpMaster)
