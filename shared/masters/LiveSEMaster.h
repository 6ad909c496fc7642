#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/LiveSEPackMaster.h"

namespace Shared {

/// A sound that notes can make.
struct LiveSEMaster : MasterBase<int, LiveSEMaster> {
    int Id = 0;
    int LiveSEPackId = 0;
    LiveSECategory Category = LiveSECategory::None;
    std::string Name;
    bool IsPreset = false; ///< the pack recommends it

    /// Null when the pack is unknown.
    Shared::LiveSEPackMaster::Row LiveSEPackMaster() const { return LiveSEPackMaster::GetOrDefault(LiveSEPackId); }

    bool IsLongLoop() const { return Category == LiveSECategory::LongLoop; }
    /// Whether the sound can be used for that category. Only looping sounds suit held notes.
    bool CanSet(LiveSECategory target) const { return IsLongLoop() == (target == LiveSECategory::LongLoop); }
    static std::string GetAcbPath(int id) { return Format("se/livese_{0:D8}", id); }

    FIELDS(Id, LiveSEPackId, Category, Name, IsPreset)
};

} // namespace Shared
