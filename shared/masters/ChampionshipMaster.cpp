/*
 * Resolves a championship's condition ids to rows and finds its exhibition league by scanning the
 * league table.
 */
#include "shared/masters/ChampionshipMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ConditionMaster.h"

using namespace Shared;

MASTER(ChampionshipMaster)
MASTER(ChampionshipLeagueMaster)

namespace Shared {

std::vector<RowOf<ConditionMaster>> ChampionshipMaster::Conditions() const {
    return GetRows<ConditionMaster>(ConditionIds);
}

// Takes the first match in table order, so further exhibition leagues of the same championship are
// ignored.
ChampionshipLeagueMaster::Row ChampionshipLeagueMaster::FindExhibition(int championshipId) {
    return FirstOrDefault([championshipId](auto& league) {
        return league->ChampionshipId == championshipId && league->LeagueType == ChampionshipLeagueType::Exhibition;
    });
}

} // namespace Shared
