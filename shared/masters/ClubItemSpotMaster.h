#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(ClubItemSpotCategory, Club = 1, DJ, Stage, Ceiling, OutFrame)

struct ClubItemSpotMaster : MasterBase<int, ClubItemSpotMaster> {
    int Id = 0;
    std::string Name;
    ClubItemSpotCategory Catgory{};

    static constexpr int BackgroundId = 11;
    static constexpr int MonitorId = 12;
    static constexpr int LeftDiskId = 22;
    static constexpr int RightDiskId = 23;

    FIELDS(Id, Name, Catgory)
};

} // namespace Shared
