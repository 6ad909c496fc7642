#pragma once
#include "client/data/music/MusicShopSaveData.h"
#include "shared/masters/MusicMaster.h"
#include "shared/outgame/Presents.h"

namespace Zav {

/// The state of the song shop for one user, with their owned songs and wish list.
class MusicShopModel {
  public:
    MusicShopModel(MusicOwnedResponse owned, bool isMe) : IsMe(isMe) { Update(std::move(owned)); }

    std::vector<int> MusicIds, Wishlists;
    const bool IsMe;    ///< whether it is the local player
    int PreviewId = -1; ///< the song whose preview is playing, or -1

    void Update(MusicOwnedResponse owned) {
        MusicIds = std::move(owned.MusicIds);
        Wishlists = std::move(owned.Wishlists);
    }
    bool IsOwned(int musicId) const { return std::ranges::count(MusicIds, musicId) > 0; }
    bool IsWanted(int musicId) const { return std::ranges::count(Wishlists, musicId) > 0; }

    // Saved at every change.
    bool NotOwnedOnly() const { return _saved.NotOwnedOnly; }
    void SetNotOwnedOnly(bool value);
    bool WishlistOnly() const { return _saved.WishlistOnly; }
    void SetWishlistOnly(bool value);
    /// Marks the songs as seen.
    void SetChecked(const std::vector<MusicMaster::Row>& musics);

  private:
    MusicShopSaveData _saved = MusicShopSaveData::Load();
};

} // namespace Zav
