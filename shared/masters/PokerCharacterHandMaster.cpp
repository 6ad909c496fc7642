#include "shared/masters/PokerCharacterHandMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(PokerCharacterHandMaster)
MASTER(PokerCoinMultiplierMaster)
