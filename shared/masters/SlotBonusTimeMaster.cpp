#include "shared/masters/SlotBonusTimeMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SlotBonusTimeMaster)
