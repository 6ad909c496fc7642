#include "localserver/features/mileage/Mileage.h"

#include "localserver/game/Feature.h"

namespace LocalServer {

FEATURE(Mileage) {
    feature.Answer(&IUserService::GetMileageStatusAsync,
                   [](Player& player) { return player.State<MileageAccount>().status; });
    feature.On<VeteranPrepared>(
        [](Player& player, auto&) { player.State<MileageAccount>().status = {MileageRank::Silver, 1280}; });
}

} // namespace LocalServer
