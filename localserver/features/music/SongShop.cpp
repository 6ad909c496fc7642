/*
 * Sells songs, keeps wishlists and tells which songs a user owns or wants. Real users are answered
 * from their saved state. The songs of made-up users are the given ones plus those that a
 * repeatable draw picks, and their wishes are derived from the songs they lack. Both buying and
 * wishing ask IsForSale first. A wish goes away when RewardGained reports the song, so Purchase
 * doesn't touch the wishlist itself.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/music/OwnedSongs.h"
#include "localserver/features/songgifts/SongGifts.h"
#include "localserver/game/Dice.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/RewardMaster.h"
#include "shared/outgame/SongPrices.h"
#include "shared/player/MusicShopConsts.h"
#include "shared/player/UserDetailProfile.h"
#include "shared/services/IMusicService.h"

namespace LocalServer {
namespace {

struct SongWishes {
    static constexpr std::string_view Key = "SongWishes";

    std::vector<int> musicIds;

    FIELDS(musicIds)
};

/// Derived from the arguments, so the result never changes.
bool IsMadeUpOwner(int64_t userId, int musicId) {
    constexpr int OwnedPercent = 35;
    return Dice(uint64_t(userId), uint64_t(musicId)).Chance(OwnedPercent);
}

// Reads a state of the player or of another real user. The result is a copy, so changes to it are
// not kept. Callers rule out made-up users beforehand.
template <class T> T GetState(Player& player, int64_t userId) {
    return userId == player.id ? player.State<T>() : States(player.world.players, userId).Get<T>();
}

void SetWish(Player& player, int musicId, bool isWanted) {
    auto& ids = player.State<SongWishes>().musicIds;
    // The old entry goes first. Taking a wish back therefore needs none of the checks below, and a
    // song that is wished for again neither stands twice nor counts against the limit.
    std::erase(ids, musicId);
    if (!isWanted)
        return;
    const auto music = MusicMaster::Get(musicId);
    // IsForSale also accepts a song with limited unlock if it has a cell exchange row, so that
    // flag is tested separately here.
    Require(CanPresent(music->Category) && !music->IsLimitedUnlock && IsForSale(player, *music));
    Require(ids.size() < MusicShopConsts::MaxWishlistCount, ApiStatusCode::LimitExceed);
    ids.push_back(musicId);
}

Inventory Purchase(Player& player, int musicId) {
    const auto music = MusicMaster::Get(musicId);
    Require(IsForSale(player, *music) && !player.data.Musics().contains(musicId)); // a free song has no price
    int stockId = GetPurchaseStockId(*music);
    Require(stockId != 0);
    Require(!player.State<SongGifts>().IsWaiting(musicId), ApiStatusCode::PresentAlreadyExists);
    const int presentId = GetPresentStockId(music->Category);
    // The present stock pays only if the player has none of the purchase stock. A single unit of
    // the latter keeps it chosen, even if the price is higher.
    if (presentId != 0 && !music->IsLimitedUnlock && player.data.Inventory.Stocks[stockId] < 1)
        stockId = presentId; // the client's button shows the same choice
    // The price depends on the stock, so it is worked out after the choice above.
    player.Spend(stockId, GetPrice(*music, *StockMaster::Get(stockId)));

    std::vector<Reward> rewards{{RewardCategory::Music, musicId, 1}};
    for (const auto& bonus : music->PurchaseBonuses())
        rewards.push_back(ToReward(*bonus));
    return player.GiveOrSend(rewards, music->Name);
}

// Starting from an empty wishlist, the first two songs that pass become wishes and the third is
// bought. Later ones change nothing because the wishes are full. With fewer than three such songs,
// none is bought.
void PrepareVeteran(Player& player, const VeteranPrepared&) {
    constexpr int BoughtSong = 3; // counted from the first that is for sale
    constexpr size_t WishCount = 2;
    auto& wishes = player.State<SongWishes>().musicIds;
    for (int i = 0; const auto& music : MusicMaster::GetList()) {
        if (!CanPresent(music->Category) || music->IsLimitedUnlock || !IsForSale(player, *music))
            continue;
        if (++i == BoughtSong)
            player.data.Musics().insert(music->Id);
        else if (wishes.size() < WishCount)
            wishes.push_back(music->Id);
    }
}

} // namespace

bool IsForSale(const Player& player, const MusicMaster& music) {
    // A cell exchange row puts a song on sale whatever its category, even with limited unlock.
    // Without one, the category must be purchasable and the unlock not limited. The other
    // conditions hold in both cases.
    return music.CanShow(player.data, player.now) && !music.IsLesson() && !music.IsVanticLesson() &&
           !music.HasUnlockInfo(player.now) &&
           (MusicCellExchangeMaster::GetOrDefault(music.Id) || (CanPurchase(music.Category) && !music.IsLimitedUnlock));
}

std::set<int> GetOwnedSongs(Player& player, int64_t userId) {
    if (!IsMadeUp(userId))
        return GetUser(player, userId).Musics();
    // This is a copy, so the drawn songs added below are not saved among the given ones.
    std::set<int> owned = Zarodor::Extensions::GetOrDefault(player.SharedState<GivenSongs>().byUser, userId);
    for (const auto& music : MusicMaster::GetList())
        if (IsMadeUpOwner(userId, music->Id))
            owned.insert(music->Id);
    return owned;
}

std::vector<int> GetWishedSongs(Player& player, int64_t userId) {
    if (!IsMadeUp(userId))
        return GetState<SongWishes>(player, userId).musicIds;
    // Wishes are the first suitable songs that the user lacks, in list order, up to half the
    // limit. A song given to them counts as owned, so it drops out and makes room for the next.
    const std::set<int> owned = GetOwnedSongs(player, userId);
    std::vector<int> wished;
    for (const auto& music : MusicMaster::GetList())
        if (CanPresent(music->Category) && !music->IsLimitedUnlock && !owned.contains(music->Id) &&
            wished.size() < MusicShopConsts::MaxWishlistCount / 2)
            wished.push_back(music->Id);
    return wished;
}

// IsMadeUp is tested before GetState, which is meant for real users only. For a made-up user,
// owning is the whole answer.
bool OwnsSong(Player& player, int64_t userId, int musicId) {
    return GetOwnedSongs(player, userId).contains(musicId) ||
           (!IsMadeUp(userId) && GetState<SongGifts>(player, userId).IsWaiting(musicId));
}

FEATURE(SongShop) {
    feature.Answer(&IMusicService::GetMusicOwnedInfoAsync, [](Player& player, int64_t userId) {
        Require(UserExists(player, userId), ApiStatusCode::PlayerDataNotFound);
        const std::set<int> owned = GetOwnedSongs(player, userId);
        return MusicOwnedResponse{{owned.begin(), owned.end()}, GetWishedSongs(player, userId)};
    });
    feature.Answer(&IMusicService::GetMyMusicWishListAsync,
                   [](Player& player) { return player.State<SongWishes>().musicIds; });
    feature.Answer(&IMusicService::SetMusicWishlistAsync, SetWish);
    feature.Answer(&IMusicService::PurchaseMusicAsync, Purchase);
    feature.On<ProfileViewed>([](Player& player, const ProfileViewed& view) {
        view.profile.MusicWishlists = GetWishedSongs(player, view.profile.Profile->Id);
    });
    feature.On<RewardGained>([](Player& player, const RewardGained& gained) {
        if (gained.reward.Category == RewardCategory::Music)
            std::erase(player.State<SongWishes>().musicIds, gained.reward.Id); // the wish is fulfilled
    });
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
