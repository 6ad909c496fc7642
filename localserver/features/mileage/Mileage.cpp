#include "localserver/features/mileage/Mileage.h"

#include "localserver/features/home/Home.h"
#include "localserver/game/Feature.h"

namespace LocalServer {

FEATURE(Mileage) {
    feature.Answer(&IUserService::GetMileageStatusAsync,
                   [](Player& player) { return player.State<MileageAccount>().status; });
    feature.On<LoginBonusChecked>([](Player& player, const LoginBonusChecked& check) {
        const int rank = int(check.bonus.Type) - int(LoginBonusType::VipBronze) + int(MileageRank::Bronze);
        check.isUnlocked |= rank >= int(MileageRank::Bronze) && rank <= int(player.State<MileageAccount>().status.Rank);
    });
    feature.On<VeteranPrepared>(
        [](Player& player, auto&) { player.State<MileageAccount>().status = {MileageRank::Silver, 1280}; });
}

} // namespace LocalServer
