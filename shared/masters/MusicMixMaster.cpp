#include "shared/masters/MusicMixMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/MusicMaster.h"

using namespace Shared;

MASTER(MusicMixMaster)

namespace Shared {

MusicMaster::Row MusicMixMaster::Music() const { return MusicMaster::Get(MusicId); }

bool MusicMixMaster::InRange(float time) const {
    constexpr float Early = 1 / 8.f; // of a beat
    return StartTime - BeatsBefore(StartTimeBpm, Early) <= time && time <= EndTime - BeatsBefore(EndTimeBpm, Early);
}

} // namespace Shared
