/*
 * Applies the MASTER macro to the bonus rows and their texts.
 */
#include "shared/masters/SugorokuBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SugorokuBonusMaster)
MASTER(SugorokuBonusTextMaster)
