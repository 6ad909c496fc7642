#pragma once
#include "client/data/music/MusicShopSaveData.h"
#include "shared/masters/MusicMaster.h"
#include "shared/outgame/Presents.h"

namespace Zav {

/// The state of the song shop, which shows what one user owns and wishes for.
class MusicShopModel {
  public:
    MusicShopModel(MusicOwnedResponse owned, bool isMe) : IsMe(isMe) { Update(std::move(owned)); }

    std::vector<int> MusicIds, Wishlists;
    const bool IsMe;    ///< whether the user is the player
    int PreviewId = -1; ///< the song whose preview plays, or -1

    void Update(MusicOwnedResponse owned) {
        MusicIds = std::move(owned.MusicIds);
        Wishlists = std::move(owned.Wishlists);
    }
    bool IsOwned(int musicId) const { return std::ranges::count(MusicIds, musicId) > 0; }
    bool IsWanted(int musicId) const { return std::ranges::count(Wishlists, musicId) > 0; }

    // Stored at every change.
    bool NotOwnedOnly() const { return _saved.NotOwnedOnly; }
    void SetNotOwnedOnly(bool value);
    bool WishlistOnly() const { return _saved.WishlistOnly; }
    void SetWishlistOnly(bool value);
    /// The player has seen these songs.
    void SetChecked(const std::vector<MusicMaster::Row>& musics);

  private:
    MusicShopSaveData _saved = MusicShopSaveData::Load();
};

} // namespace Zav
