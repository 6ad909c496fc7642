#include "shared/masters/BingoCardMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(BingoCardMaster)
