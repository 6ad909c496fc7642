/*
 * Requests the home data, applies what it grants to the player and collects its notices in one
 * store per login. Several responses may arrive before the notices are shown, so each is merged
 * into the store and does not replace it.
 */
#include "client/scenes/home/KeptNotices.h"

#include "client/api/ApiClient.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/data/saves/InformationSaveData.h"
#include "shared/services/IHomeService.h"

namespace Zav {
namespace {

PerLogin<HomeDataResponse> unseen;

template <class T> void Append(std::vector<T>& list, const std::vector<T>& fresh) {
    list.insert(list.end(), fresh.begin(), fresh.end());
}

// Login bonuses are keyed by id, so a repeated one overwrites its predecessor, while the lists
// simply grow without a check for duplicates. An absent rank or series leaves the kept one in
// place.
void KeepNotices(const HomeDataResponse& response) {
    for (const auto& [id, bonus] : response.LoginBonuses)
        unseen->LoginBonuses[id] = bonus;
    Append(unseen->MusicPresents, response.MusicPresents);
    Append(unseen->DeliveryPresents, response.DeliveryPresents);
    Append(unseen->Inventory.ConvertedRewards, response.Inventory.ConvertedRewards);
    if (response.MileageRank)
        unseen->MileageRank = response.MileageRank;
    if (response.AutoLoopLiveHomeData)
        unseen->AutoLoopLiveHomeData = response.AutoLoopLiveHomeData;
}

} // namespace

HomeDataResponse& UnseenNotices() { return *unseen; }

Task<HomeDataResponse> RequestHomeDataAsync() {
    const auto readIds = InformationSaveData::Load().ReadInformationIds();
    HomeDataResponse response =
        co_await ApiClient::Create<IHomeService>().GetHomeDataAsync(std::vector(readIds.begin(), readIds.end()));
    Player::UpdateInventory(response.Inventory); // includes the login bonus if a new day has begun
    for (const MusicPresent& gift : response.MusicPresents)
        Player::Edit().Musics().insert(gift.MusicId);
    // The notices are copied, so the caller still receives the complete response.
    KeepNotices(response);
    co_return response;
}

} // namespace Zav
