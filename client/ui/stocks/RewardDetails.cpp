/*
 * Maps a reward category to the popup or player that presents it. The id is looked up in the
 * master table that belongs to the category, so the same number means different things in
 * different cases. Stock-like rewards share one popup and go through `OpenStockDetailAsync`; the
 * others open their own.
 */
#include "client/ui/stocks/RewardDetails.h"

#include "client/app/popups/ShowPopup.h"
#include "client/data/Term.h"
#include "client/ui/club/ClubItemDetailPopUp.h"
#include "client/ui/movies/MoviePlayer.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "client/ui/profile/HonorPopup.h"
#include "client/ui/rewards/AudioDramaDetailPopup.h"
#include "client/ui/rewards/BgmDetailPopup.h"
#include "client/ui/rewards/LiveSEPackDetailPopup.h"
#include "client/ui/stocks/StockDetailPopup.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"

namespace Zav {
namespace {

// Naming `Master` explicitly fixes the parameter type of `show`, which lets the compiler choose
// among the overloads of `StockDetailPopup::ShowAsync`. The row is found before the popup is
// created.
template <class Master>
Task<> OpenStockDetailAsync(Task<> (StockDetailPopup::*show)(RowOf<Master>, RowOf<MissionDetailMaster>), int id,
                            RowOf<MissionDetailMaster> mission) {
    return WithPopupAsync<StockDetailPopup>(
        [show, row = Master::Get(id), mission](StockDetailPopup& popup) { return (popup.*show)(row, mission); });
}

} // namespace

Task<> ShowRewardDetailAsync(RewardCategory category, int id, RowOf<MissionDetailMaster> beginnerMission) {
    switch (category) {
    case RewardCategory::Stock:
        return OpenStockDetailAsync<StockMaster>(&StockDetailPopup::ShowAsync, id, beginnerMission);
    case RewardCategory::DuplicateCard:
        // The id is that of the card, as it is for `CardParameterOverwriter`.
        return OpenStockDetailAsync<CardMaster>(&StockDetailPopup::ShowCardStackAsync, id, beginnerMission);
    case RewardCategory::Cloth:
        return OpenStockDetailAsync<ClothMaster>(&StockDetailPopup::ShowClothAsync, id, beginnerMission);
    case RewardCategory::CardParameterOverwriter:
        return OpenStockDetailAsync<CardMaster>(&StockDetailPopup::ShowSDCardAsync, id, beginnerMission);
    case RewardCategory::BirthdayFlower:
        return OpenStockDetailAsync<MapBirthdayFlowerMaster>(&StockDetailPopup::ShowAsync, id, beginnerMission);
    // From here on, the cases do not pass on `beginnerMission`.
    case RewardCategory::Bgm:
        return ShowPopupAsync<BgmDetailPopup>(JukeboxMaster::Get(id));
    case RewardCategory::AudioDrama:
        return ShowPopupAsync<AudioDramaDetailPopup>(AudioDramaMaster::Get(id));
    case RewardCategory::ClubItem:
        return ClubItemDetailPopUp::OpenAsync(ClubItem::CreatePerfectClubItem(id));
    case RewardCategory::Music: {
        const auto music = MusicMaster::Get(id);
        // A song outside its term gives a finished task, so the caller's wait ends at once without
        // a popup.
        return IsValidTerm(*music) ? ShowPopupAsync<MusicDetailPopup>(music) : Done();
    }
    case RewardCategory::Honor:
        return HonorPopup::ShowAsync(HonorMaster::Get(id));
    case RewardCategory::Movie:
        // Movies are identified by the id of their song.
        return MoviePlayer::ShowAsync(MusicMaster::Get(id));
    case RewardCategory::LiveSEPack:
        return LiveSEPackDetailPopup::ShowAsync(LiveSEPackMaster::Get(id));
    // Categories such as `Card` and `Stamp` end here, and nothing opens.
    default:
        return Done();
    }
}

Task<> ShowRouletteDetailAsync(RowOf<GachaRouletteMaster> master, int totalSteps) {
    // The number of steps is passed on because the icon and the description of a roulette entry
    // depend on it.
    return ShowPopupAsync<StockDetailPopup>(master, totalSteps);
}

} // namespace Zav
