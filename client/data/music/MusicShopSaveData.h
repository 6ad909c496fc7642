#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

#include <set>

namespace Zav {

/// The music shop's filters, and the songs that the player has seen there or in a song list.
struct MusicShopSaveData : Zarodor::SaveData::SaveData<MusicShopSaveData> {
    bool NotOwnedOnly = false, WishlistOnly = false;
    std::set<int> CheckedIds;

    /// Adds the song and saves the record if it is new.
    void MarkAsChecked(int musicId);
    /// Whether the shop has a song that the player has neither seen nor bought.
    bool AnyUnchecked() const;

    FIELDS(NotOwnedOnly, WishlistOnly, CheckedIds)
};

} // namespace Zav
