#include "shared/masters/ChampionshipSetlistMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ChampionshipSetlistMaster)
