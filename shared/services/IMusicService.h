#pragma once
#include "shared/live/MusicRecords.h"
#include "shared/outgame/Presents.h"
#include "shared/player/Inventory.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IMusicService : Interface {
    static constexpr std::string_view Name = "IMusicService";

    METHOD(GetLiveRecommendInfoAsync, LiveRecommendInfo(bool isFairUse))
    /// The hidden song that these songs reveal together.
    METHOD(GetHiddenMusicAsync, std::optional<HiddenMusicInfo>(std::vector<int> musicIds))
    COMMAND(SetMusicFavoriteDeckNameAsync, StringInputResponse(int deckId, std::string name))
    /// One flag for each list of favourites.
    COMMAND(SetMusicFavoriteStatusAsync, void(int musicId, std::deque<bool> statuses))

    METHOD(GetMusicOwnedInfoAsync, MusicOwnedResponse(int64_t userId))
    METHOD(GetMyMusicWishListAsync, std::vector<int>())
    COMMAND(SetMusicWishlistAsync, void(int musicId, bool status))
    COMMAND(PurchaseMusicAsync, Inventory(int musicId))
    /// Returns the new amounts of the stocks that paid for it.
    COMMAND(PresentMusicAsync, OrderedMap<int, int>(MusicPresentRequest request))
    METHOD(GetMusicPresentInfoAsync, std::vector<MusicPresent>())
};

} // namespace Shared
