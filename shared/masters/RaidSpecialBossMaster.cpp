#include "shared/masters/RaidSpecialBossMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(RaidSpecialBossMaster)
