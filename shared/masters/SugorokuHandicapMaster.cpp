/*
 * Applies the MASTER macro to the row type of the handicaps.
 */
#include "shared/masters/SugorokuHandicapMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SugorokuHandicapMaster)
