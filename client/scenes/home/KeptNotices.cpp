#include "client/scenes/home/KeptNotices.h"

#include "client/api/ApiClient.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/data/saves/InformationSaveData.h"
#include "shared/services/IHomeService.h"

namespace Zav {
namespace {

PerLogin<HomeDataResponse> kept;

template <class T> void Prepend(std::vector<T>& list, const std::vector<T>& earlier) {
    list.insert(list.begin(), earlier.begin(), earlier.end());
}

} // namespace

Task<HomeDataResponse> RequestHomeDataAsync() {
    const auto readIds = InformationSaveData::Load().ReadInformationIds();
    HomeDataResponse response =
        co_await ApiClient::Create<IHomeService>().GetHomeDataAsync(std::vector(readIds.begin(), readIds.end()));
    Player::UpdateInventory(response.Inventory); // includes the login bonus if a new day has begun
    for (const MusicPresent& gift : response.MusicPresents)
        Player::Edit().Musics().insert(gift.MusicId);
    co_return response;
}

Task<HomeDataResponse> RefreshHomeDataAsync() {
    const HomeDataResponse response = co_await RequestHomeDataAsync();
    KeepNoticesForHome(response);
    co_return response;
}

void KeepNoticesForHome(HomeDataResponse response) {
    TakeKeptNotices(response);
    kept = std::move(response);
}

void TakeKeptNotices(HomeDataResponse& response) {
    const HomeDataResponse earlier = std::exchange(*kept, {});
    for (const auto& [id, bonus] : earlier.LoginBonuses)
        if (!response.LoginBonuses.contains(id))
            response.LoginBonuses[id] = bonus;
    Prepend(response.MusicPresents, earlier.MusicPresents);
    Prepend(response.DeliveryPresents, earlier.DeliveryPresents);
    Prepend(response.Inventory.ConvertedRewards, earlier.Inventory.ConvertedRewards);
    if (!response.MileageRank)
        response.MileageRank = earlier.MileageRank;
    if (!response.AutoLoopLiveHomeData)
        response.AutoLoopLiveHomeData = earlier.AutoLoopLiveHomeData;
}

} // namespace Zav
