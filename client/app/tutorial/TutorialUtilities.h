#pragma once
#include "client/Namespace.h"
#include "shared/player/Club.h"

namespace Zav {

struct TutorialUtilities {
    /// A room in the style of a unit, of what the game has of it. None for a unit without one.
    static std::optional<Club> GetDefaultClubByUnitId(int unitId);
};

} // namespace Zav
