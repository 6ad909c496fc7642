/*
 * Applies the MASTER macro to the row type of playing card characters.
 */
#include "shared/masters/TrumpCharacterMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(TrumpCharacterMaster)
