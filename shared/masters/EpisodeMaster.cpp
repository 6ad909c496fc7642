#include "shared/masters/EpisodeMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(EpisodeMaster)
