/*
 * Applies the MASTER macro to the row type of note counts.
 */
#include "shared/masters/ChartNoteCountMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ChartNoteCountMaster)
