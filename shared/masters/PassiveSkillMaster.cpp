#include "shared/masters/PassiveSkillMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(PassiveSkillMaster)
MASTER(PassiveSkillDescriptionMaster)
