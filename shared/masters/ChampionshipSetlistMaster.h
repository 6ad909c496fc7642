#pragma once
#include "shared/masters/ChampionshipMaster.h"

namespace Shared {

struct ChampionshipSetlistMaster : MasterBase<int, ChampionshipSetlistMaster> {
    int Id = 0;
    int LeagueId = 0;
    std::string Name;
    int DayLimit = 0;
    std::vector<int> Charts;

    ChampionshipLeagueMaster::Row League() const { return ChampionshipLeagueMaster::Get(LeagueId); }

    FIELDS(Id, LeagueId, Name, DayLimit, Charts)
};

} // namespace Shared
