/*
 * Applies MASTER to the tables of sound packs and their purchases.
 */
#include "shared/masters/LiveSEPackMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(LiveSEPackMaster)
MASTER(LiveSEPackPurchaseMaster)
