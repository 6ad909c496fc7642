#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// How a character looks on playing cards of certain numbers.
struct TrumpCharacterMaster : MasterBase<int, TrumpCharacterMaster> {
    int Id = 0;
    int CharacterId = 0;
    int ImageId = 0;
    int Pose = 0;
    std::vector<int> NoOnly;

    FIELDS(Id, CharacterId, ImageId, Pose, NoOnly)
};

} // namespace Shared
