/*
 * Answers the town map when a player taps an object, reports a tap count or watches a movie. Tap
 * counts and first views go out as PlayerAction events for the mission features to count, and the
 * ids of watched movies stay in the player's state.
 */
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/MapMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"

namespace LocalServer {
namespace {

struct TownProgress {
    static constexpr std::string_view Key = "TownProgress";

    std::set<int> watchedMovieIds;

    FIELDS(watchedMovieIds)
};

/// Returns the first link of an object's row.
std::string TapObject(Player& player, int id) {
    const auto object = MapObjectMaster::Get(id);
    // Outside its term an object answers with an empty link instead of an error.
    return IsValidTerm(*object, player.now) ? object->ButtonHref1 : "";
}

void CountTaps(Player& player, int achievementId, int totalCount) {
    player.Emit(PlayerAction{.condition = MissionCondition::TapTownObject,
                             .amount = totalCount,
                             .subject = achievementId,
                             .isRecord = true});
}

void WatchMovie(Player& player, int id) {
    Require(MapObjectMaster::Get(id)->Spot()->ObjectType == MapObjectType::Movie);
    // insert().second is true only for a new id, so watching the same movie twice emits one
    // action.
    if (player.State<TownProgress>().watchedMovieIds.insert(id).second)
        player.Emit(PlayerAction{MissionCondition::WatchTownMovies});
}

} // namespace

FEATURE(Town) {
    feature.Answer(&IHomeService::TapMapObjectAsync, TapObject);
    feature.Answer(&IMissionService::ProcessTapCountOfMapObjectAsync, CountTaps);
    feature.Answer(&IMissionService::WatchedTolvetMovieAsync, WatchMovie);
}

} // namespace LocalServer
