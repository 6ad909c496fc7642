#pragma once
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveModes.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IChampionshipService : Interface {
    static constexpr std::string_view Name = "IChampionshipService";

    METHOD(GetStatusWithRankAsync, ChampionshipStatus(int championshipId))
    METHOD(GetSetlistStatusesAsync, std::vector<ChampionshipSetlistStatus>(int leagueId))
    /// Scores and when they were reached, by league.
    METHOD(GetRankingAsync, OrderedMap<int, std::vector<std::pair<int, DateTime>>>(int championshipId))
    /// For the entry form, which is a web page.
    METHOD(GetEntryTokenAsync, std::string(int championshipId))
    METHOD(CanEnterSpecialStage, bool(int championshipId, int64_t userId))
    COMMAND(SelectLeagueAsync, void(int leagueId))
    /// Returns the id of the play, and the address where the players wait for each other.
    COMMAND(StartAsync, std::pair<int64_t, std::optional<SyncServerInfo>>(int setlistId))
    COMMAND(FinishAsync, void(LiveFinishRequest request))
};

} // namespace Shared
