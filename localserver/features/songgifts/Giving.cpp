/*
 * Lets a player pay to present a song to someone else, and adds the gifts that a plan sets for
 * certain days. A real receiver gets an entry in their own `SongGifts`. For a made-up one the song
 * goes into the shared `GivenSongs`, and the giver's `SongGiving` notes who owes a return. When
 * the giver's next day begins, the planned gifts are added first and the noted returns after them.
 */
#include "localserver/features/music/OwnedSongs.h"
#include "localserver/features/profile/Privacy.h"
#include "localserver/features/songgifts/SongGifts.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/outgame/SongPrices.h"
#include "shared/services/IMusicService.h"

namespace LocalServer {
namespace {

/// Gifts of the game, from `content/server/SongGiftPlan.json`.
struct SongGiftPlan {
    static constexpr std::string_view Key = "SongGiftPlan";

    struct Gift {
        int Day = 0; ///< on which the player opens the game, counted from 1
        int MusicId = 0;

        FIELDS(Day, MusicId)
    };
    std::vector<Gift> Gifts;

    FIELDS(Gifts)
};

struct SongGiving {
    static constexpr std::string_view Key = "SongGiving";

    int days = 0;                      ///< on which the player has played
    std::vector<int64_t> owingUserIds; ///< made-up players who return a gift on the next day

    FIELDS(days, owingUserIds)
};

// A planned song that has no master or is already owned is skipped silently. The gift carries no
// sender profile, which tells it apart from a player's gift.
void GiveFromGame(Player& player, int musicId) {
    if (MusicMaster::GetOrDefault(musicId) && !OwnsSong(player, player.id, musicId))
        player.State<SongGifts>().Add({.MusicId = musicId, .PresentedDateTime = player.now});
}

/// A made-up player returns a song that the player lacks, preferably one from the wish list.
void GiveBack(Player& player, int64_t userId) {
    std::vector<int> musicIds = GetWishedSongs(player, player.id);
    for (const auto& music : MusicMaster::GetList())
        if (CanPresent(music->Category) && !music->IsLimitedUnlock && IsForSale(player, *music))
            musicIds.push_back(music->Id);
    // Erasing keeps the order, so wishes stay ahead of the songs for sale. With wishes 7 and 9,
    // songs 3 and 7 for sale and 7 owned, 9 and 3 remain and 9 is given.
    std::erase_if(musicIds, [&](int id) { return OwnsSong(player, player.id, id); });
    if (!musicIds.empty())
        player.State<SongGifts>().Add({.MusicId = musicIds.front(),
                                       .SentUserProfile = GetProfile(player, userId),
                                       .Message = "Now we are even!",
                                       .StampId = 1,
                                       .PresentedDateTime = player.now});
}

void BeginDay(Player& player, const DayBegan&) {
    auto& giving = player.State<SongGiving>();
    // Counted before the comparison: the counter starts at 0, so the first day is 1 and matches a
    // gift with `Day` 1.
    ++giving.days;
    for (const auto& gift : player.world.Settings<SongGiftPlan>().Gifts)
        if (gift.Day == giving.days)
            GiveFromGame(player, gift.MusicId);
    // The exchange empties the list before the returns are made, so no debt is carried into
    // another day, even if no song is left to give.
    for (const int64_t userId : std::exchange(giving.owingUserIds, {}))
        GiveBack(player, userId);
}

OrderedMap<int, int> GiveSong(Player& player, const MusicPresentRequest& request) {
    const auto music = MusicMaster::Get(request.MusicId);
    const int64_t receiverId = request.TargetUserId;
    const int stockId = GetPresentStockId(music->Category);
    // All conditions on the song, the stamp and the receiver stand before `Spend`. A stock id of 0
    // means that songs of this category cannot be presented.
    Require(receiverId != player.id && stockId != 0 && !music->IsLimitedUnlock && IsForSale(player, *music));
    Require(request.StampId == 0 || player.data.Inventory.Stamps.contains(request.StampId));
    Require(UserExists(player, receiverId), ApiStatusCode::PlayerDataNotFound);
    Require(!IsHiddenFromOthers(player, receiverId, ProfileAccessType::MusicPresent),
            ApiStatusCode::UserAccessDisabled);
    Require(!OwnsSong(player, receiverId, music->Id), ApiStatusCode::PresentAlreadyExists);

    player.Spend(stockId, GetPrice(*music, *StockMaster::Get(stockId)));
    if (IsMadeUp(receiverId)) {
        player.SharedState<GivenSongs>().byUser[receiverId].insert(music->Id);
        player.State<SongGiving>().owingUserIds.push_back(receiverId);
    } else {
        // The receiver is opened as a second `Player` and needs a `Save` of its own. It cannot be
        // the giver's account, since the first check rules that out.
        Player receiver(receiverId, player.world);
        receiver.State<SongGifts>().Add({.MusicId = music->Id,
                                         .SentUserProfile = player.data.Profile,
                                         .StampId = request.StampId,
                                         .PresentedDateTime = player.now});
        receiver.Save();
    }
    return {{stockId, player.data.Inventory.Stocks[stockId]}};
}

} // namespace

FEATURE(SongGiving) {
    feature.Answer(&IMusicService::PresentMusicAsync, GiveSong);
    feature.On<DayBegan>(BeginDay);
}

} // namespace LocalServer
