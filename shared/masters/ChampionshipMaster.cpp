#include "shared/masters/ChampionshipMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ChampionshipMaster)
MASTER(ChampionshipLeagueMaster)
