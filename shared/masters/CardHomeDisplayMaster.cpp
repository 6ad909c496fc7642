/*
 * Sets up the table of illustration positions for single cards.
 */
#include "shared/masters/CardHomeDisplayMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(CardHomeDisplayMaster)
