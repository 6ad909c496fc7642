#include "shared/masters/CardAffectionRewardMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(CardAffectionRewardMaster)
