#pragma once
#include "shared/outgame/DJBooth.h"
#include "shared/outgame/Enums.h"
#include "shared/outgame/Home.h"
#include "shared/outgame/Information.h"
#include "shared/outgame/StampCard.h"
#include "shared/player/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IHomeService : Interface {
    static constexpr std::string_view Name = "IHomeService";

    /// Gives the login bonuses of the day.
    COMMAND(GetHomeDataAsync, HomeDataResponse(std::vector<int64_t> readInformationIds))
    METHOD(GetAllInformationAsync, std::vector<Information>())
    METHOD(GetInformationAsync, Information(int64_t id))
    METHOD(GetGenericPopupDataAsync2, GenericPopupData(int64_t id, GenericPopupDataCategory category))
    METHOD(GetStampCardProgressAsync, std::vector<StampCardProgressData>())
    /// The day that each login bonus has reached.
    METHOD(GetLoginBonusProgressAsync, OrderedMap<int, int>())

    METHOD(GetAllLikesAsync, LikeResponse())
    COMMAND(SendLikeAsync, void(int64_t userId, LikeCategory category))
    /// Returns the link to follow, if there is one.
    COMMAND(TapMapObjectAsync, std::string(int id))
};

} // namespace Shared
