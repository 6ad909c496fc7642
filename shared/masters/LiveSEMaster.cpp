/*
 * Applies MASTER to the table of sounds for notes.
 */
#include "shared/masters/LiveSEMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(LiveSEMaster)
