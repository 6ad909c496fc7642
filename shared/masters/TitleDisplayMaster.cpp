/*
 * Applies the MASTER macro to the title screen and loading tip rows.
 */
#include "shared/masters/TitleDisplayMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(TitleDisplayMaster)
MASTER(TitleLogoChangeMaster)
MASTER(LoadingTipsMaster)
