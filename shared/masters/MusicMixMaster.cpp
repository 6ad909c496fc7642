#include "shared/masters/MusicMixMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(MusicMixMaster)

namespace Shared {

bool MusicMixMaster::InRange(float time) const {
    auto early = [](float bpm) { return bpm > 0 ? 60 / bpm / 8 : 0; };
    return StartTime - early(StartTimeBpm) <= time && time <= EndTime - early(EndTimeBpm);
}

} // namespace Shared
