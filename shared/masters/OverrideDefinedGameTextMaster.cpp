/*
 * Registers the table of replacement texts, which needs no further logic.
 */
#include "shared/masters/OverrideDefinedGameTextMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(OverrideDefinedGameTextMaster)
