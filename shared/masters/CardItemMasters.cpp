#include "shared/masters/CardItemMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(LimitBreakItemMaster)
MASTER(CardStackItemMaster)
