/*
 * Answers questions about quest maps and championship set lists by combining a player's status
 * with the master tables.
 */
#include "shared/live/LiveModes.h"

#include "shared/masters/ChampionshipSetlistMaster.h"
#include "shared/masters/QuestBlockMaster.h"

namespace Shared {

bool QuestMapStatus::IsAllClear() const {
    // Blocks of other maps pass, so a map without blocks counts as cleared.
    return QuestBlockMaster::All([this](auto& block) { return block->MapId != Id || block->Order <= ClearedOrder; });
}

ChampionshipSetlistMaster::Row ChampionshipSetlistStatus::Master() const { return ChampionshipSetlistMaster::Get(Id); }
int ChampionshipSetlistStatus::RemainingCount() const { return Master()->DayLimit - TodayPlayCount; }

} // namespace Shared
