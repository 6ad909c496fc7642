/*
 * Applies the MASTER macro to the row type of equipment spots.
 */
#include "shared/masters/ClubItemSpotMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ClubItemSpotMaster)
