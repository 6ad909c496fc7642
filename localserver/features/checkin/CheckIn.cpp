/*
 * Rewards a player for being at a configured place, once for each spot. `CheckIn` goes through the
 * spots of the settings and remembers the rewarded ones in the player's `CheckIns`.
 */
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/services/IGeolocationService.h"

#include <cmath>
#include <numbers>

namespace LocalServer {
namespace {

struct CheckInSettings {
    static constexpr std::string_view Key = "CheckIn";

    struct Spot {
        int Id = 0;
        double Latitude = 0, Longitude = 0, RadiusMetres = 0;
        std::vector<Reward> Rewards;

        FIELDS(Id, Latitude, Longitude, RadiusMetres, Rewards)

        /// Spots are small enough for the earth to count as flat.
        bool Contains(double latitude, double longitude) const {
            constexpr double MetresPerDegree = 111'200;
            // Degrees of longitude shrink towards the poles: at latitude 60 the cosine is 0.5, so
            // one degree counts as 55,600 metres instead of 111,200.
            const double east = (longitude - Longitude) * std::cos(Latitude * std::numbers::pi / 180);
            return std::hypot(latitude - Latitude, east) * MetresPerDegree <= RadiusMetres;
        }
    };

    std::vector<Spot> Spots;

    FIELDS(Spots)
};

struct CheckIns {
    static constexpr std::string_view Key = "CheckIns";

    std::set<int> spotIds;

    FIELDS(spotIds)
};

// Takes the longitude first, whereas `Contains` takes the latitude first.
GeolocationCheckinResponse CheckIn(Player& player, double longitude, double latitude) {
    using enum GeolocationResponseStatus;
    auto status = NoReward;
    for (const auto& spot : player.world.Settings<CheckInSettings>().Spots) {
        if (!spot.Contains(latitude, longitude))
            continue;
        // `insert` both tests and records the visit, so a spot pays out once.
        if (player.State<CheckIns>().spotIds.insert(spot.Id).second) {
            player.Emit(PlayerAction{MissionCondition::CheckIn});
            return {player.GiveOrSend(spot.Rewards, "Check-in"), Success, spot.Rewards};
        }
        // The search goes on, because spots may overlap: a player inside a visited spot and a new
        // one still gets the reward of the new one.
        status = AlreadyCheckin;
    }
    return {{}, status, {}};
}

} // namespace

FEATURE(CheckIn) { feature.Answer(&IGeolocationService::CheckinAsync, CheckIn); }

} // namespace LocalServer
