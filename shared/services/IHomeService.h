#pragma once
#include "shared/player/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IHomeService : Interface {
    static constexpr std::string_view Name = "IHomeService";

    /// The day that each login bonus has reached.
    METHOD(GetLoginBonusProgressAsync, OrderedMap<int, int>())

    COMMAND(SendLikeAsync, void(int64_t userId, LikeCategory category))
    /// Gives the link to follow, if there is one.
    COMMAND(TapMapObjectAsync, std::string(int id))
};

} // namespace Shared
