#include "shared/masters/ParameterLevelMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ParameterLevelMaster)
