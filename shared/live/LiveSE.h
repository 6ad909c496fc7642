#pragma once
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "shared/live/Enums.h"

namespace Shared {

/// A preset of the sounds that notes make.
struct LiveSE {
    static constexpr int MaxDeckCount = 10;

    int PresetId = 0;
    std::string Name;
    OrderedMap<LiveSECategory, int> LiveSEIds;
    bool IsActive = false;

    /// Assigns the default pack's first sound to each kind of note without one.
    static void AddDefaultSEToEmptyLiveSEs(OrderedMap<LiveSECategory, int>& liveSEIds);

    FIELDS(PresetId, Name, LiveSEIds, IsActive)
};

struct LiveSEResponse {
    std::vector<LiveSE> LiveSEs;

    FIELDS(LiveSEs)
};

} // namespace Shared
