/*
 * Sets up the table of total experience by card level.
 */
#include "shared/masters/CardExpMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(CardExpMaster)
