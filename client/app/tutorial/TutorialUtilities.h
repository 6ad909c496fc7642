#pragma once
#include "client/Namespace.h"
#include "shared/player/Club.h"

namespace Zav {

struct TutorialUtilities {
    /// A club decorated in the style of a unit, with the items that exist. Empty for a unit without a style.
    static std::optional<Club> GetDefaultClubByUnitId(int unitId);
};

} // namespace Zav
