/*
 * Changes the shop's saved state, which is the two filters and the songs already checked, and
 * saves it after each change.
 */
#include "client/scenes/shops/music/MusicShopModel.h"

namespace Zav {

void MusicShopModel::SetNotOwnedOnly(bool value) {
    _saved.NotOwnedOnly = value;
    _saved.Save();
}

void MusicShopModel::SetWishlistOnly(bool value) {
    _saved.WishlistOnly = value;
    _saved.Save();
}

void MusicShopModel::SetChecked(const std::vector<MusicMaster::Row>& musics) {
    // Looking at another user's shop must not mark songs as seen.
    if (!IsMe)
        return;
    for (const auto& music : musics)
        _saved.CheckedIds.insert(music->Id);
    // One save after the loop covers all songs.
    _saved.Save();
}

} // namespace Zav
