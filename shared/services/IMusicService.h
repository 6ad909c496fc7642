#pragma once
#include "shared/player/Inventory.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IMusicService : Interface {
    static constexpr std::string_view Name = "IMusicService";

    COMMAND(SetMusicFavoriteDeckNameAsync, StringInputResponse(int deckId, std::string name))
    /// One for each list of favorites.
    COMMAND(SetMusicFavoriteStatusAsync, void(int musicId, std::deque<bool> statuses))

    METHOD(GetMyMusicWishListAsync, std::vector<int>())
    COMMAND(SetMusicWishlistAsync, void(int musicId, bool status))
    COMMAND(PurchaseMusicAsync, Inventory(int musicId))
};

} // namespace Shared
