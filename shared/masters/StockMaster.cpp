#include "shared/masters/StockMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(StockMaster)
