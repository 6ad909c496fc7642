#pragma once
#include "client/Namespace.h"
#include "shared/events/Sugoroku.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/SugorokuMasters.h"

namespace Zav {

/// A row of the item list: an item, or a skill that the player has kept.
struct SugorokuItemListModel {
    SugorokuItemMaster::Row ItemMaster; ///< null for a skill, like its stock
    Shared::StockMaster::Row StockMaster;
    int StockCount = 0;
    int LeftMoveCount = 0; ///< until it can be used again
    bool IsSkillMemory = false;
    int SkillMemoryId = 0;
    SugorokuSkillMemoryInfo MemoryInfo;
};

} // namespace Zav
