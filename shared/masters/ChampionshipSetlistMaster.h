/*
 * Defines a named list of charts that belongs to a championship league. It stores chart ids only;
 * charts and songs are looked up on each call.
 */
#pragma once
#include "shared/masters/ChampionshipMaster.h"

namespace Shared {

struct ChartMaster;
struct MusicMaster;

struct ChampionshipSetlistMaster : MasterBase<int, ChampionshipSetlistMaster> {
    int Id = 0;
    int LeagueId = 0;
    std::string Name;
    int DayLimit = 0;
    std::vector<int> Charts;

    ChampionshipLeagueMaster::Row League() const { return ChampionshipLeagueMaster::Get(LeagueId); }

    /// In their order.
    std::vector<RowOf<ChartMaster>> GetCharts() const;
    std::vector<RowOf<MusicMaster>> GetMusics() const;
    // Empty if the league has no setlists.
    static std::vector<Row> FindOfLeague(int leagueId);

    FIELDS(Id, LeagueId, Name, DayLimit, Charts)
};

} // namespace Shared
