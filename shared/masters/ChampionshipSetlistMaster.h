#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct ChampionshipSetlistMaster : MasterBase<int, ChampionshipSetlistMaster> {
    int Id = 0;
    int LeagueId = 0;
    std::string Name;
    int DayLimit = 0;
    std::vector<int> Charts;

    FIELDS(Id, LeagueId, Name, DayLimit, Charts)
};

} // namespace Shared
