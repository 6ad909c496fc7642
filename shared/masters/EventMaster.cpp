#include "shared/masters/EventMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(EventMaster)
