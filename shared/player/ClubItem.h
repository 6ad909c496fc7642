#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

namespace Shared {

/// A piece of equipment of the player's club. Like a card it is shared, and held by `std::shared_ptr`.
struct ClubItem {
    int Id = 0;
    int Level = 0; ///< 0 while the player does not own it
    int EffectIndex = 0;
    bool IsFavorite = false;

    FIELDS(Id, Level, EffectIndex, IsFavorite)
};

} // namespace Shared
