#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

#include <climits>

namespace Shared {

struct ClubItemDetailMaster;
struct ClubItemMaster;

/// A piece of equipment of the player's club. Like a card it is shared, and held by `std::shared_ptr`.
struct ClubItem {
    int Id = 0;
    int Level = 0; ///< 0 while the player does not own it
    int EffectIndex = 0;
    bool IsFavorite = false;

    /// Creates an item at its highest level, with the given effect or else its last one.
    static std::shared_ptr<ClubItem> CreatePerfectClubItem(int id, int effectIndex = INT_MAX);

    std::shared_ptr<const ClubItemMaster> Master() const;
    /// The row of its level, or null.
    std::shared_ptr<const ClubItemDetailMaster> GetDetail() const;
    bool HasNextLevel() const;
    static int GetMaxEffectIndex(int level) { return level / 5; }
    int MaxEffectIndex() const { return GetMaxEffectIndex(Level); }

    FIELDS(Id, Level, EffectIndex, IsFavorite)
};

} // namespace Shared
