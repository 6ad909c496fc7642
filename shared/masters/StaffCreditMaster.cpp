/*
 * Applies the MASTER macro to the two row types of the staff credits.
 */
#include "shared/masters/StaffCreditMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(StaffCreditMaster)
MASTER(StaffCreditSeasonMaster)
