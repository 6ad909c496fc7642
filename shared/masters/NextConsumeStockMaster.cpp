#include "shared/masters/NextConsumeStockMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(NextConsumeStockMaster)
