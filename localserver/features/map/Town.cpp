#include "localserver/game/Feature.h"
#include "shared/masters/MapMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {
namespace {

/// The player's actions in the town that missions count.
struct TownProgress {
    static constexpr std::string_view Key = "TownProgress";

    std::map<int, int> tapCounts; ///< by achievement
    std::set<int> watchedMovieIds;

    FIELDS(tapCounts, watchedMovieIds)
};

/// Returns the first link of an object's row.
std::string TapObject(Player& player, int id) {
    const auto object = MapObjectMaster::Get(id);
    return IsValidTerm(*object, player.now) ? object->ButtonHref1 : "";
}

void CountTaps(Player& player, int achievementId, int totalCount) {
    Require(totalCount > 0);
    int& count = player.State<TownProgress>().tapCounts[achievementId];
    count = std::max(count, totalCount); // reports may overtake one another
}

void WatchMovie(Player& player, int id) {
    Require(MapObjectMaster::Get(id)->Spot()->ObjectType == MapObjectType::Movie);
    player.State<TownProgress>().watchedMovieIds.insert(id);
}

} // namespace

FEATURE(Town) {
    feature.Answer(&IHomeService::TapMapObjectAsync, TapObject);
    feature.Answer(&IMissionService::ProcessTapCountOfMapObjectAsync, CountTaps);
    feature.Answer(&IMissionService::WatchedTolvetMovieAsync, WatchMovie);
}

} // namespace LocalServer
