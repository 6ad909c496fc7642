/*
 * Resolves a setlist's chart ids to charts and songs, and finds the setlists of a league.
 */
#include "shared/masters/ChampionshipSetlistMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartMaster.h"

using namespace Shared;

MASTER(ChampionshipSetlistMaster)

namespace Shared {

std::vector<ChartMaster::Row> ChampionshipSetlistMaster::GetCharts() const { return GetRows<ChartMaster>(Charts); }

// Follows the order of GetCharts, one song per chart, so a song with two charts in the list
// appears twice.
std::vector<MusicMaster::Row> ChampionshipSetlistMaster::GetMusics() const {
    std::vector<MusicMaster::Row> musics;
    for (const auto& chart : GetCharts())
        musics.push_back(chart->Music());
    return musics;
}

std::vector<ChampionshipSetlistMaster::Row> ChampionshipSetlistMaster::FindOfLeague(int leagueId) {
    return Where([leagueId](auto& setlist) { return setlist->LeagueId == leagueId; }).ToList();
}

} // namespace Shared
