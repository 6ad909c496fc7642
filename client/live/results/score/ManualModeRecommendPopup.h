#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

struct ManualModeRecommendSaveData : Zarodor::SaveData::SaveData<ManualModeRecommendSaveData> {
    int NormalPlayCount = 0; ///< lives played manually in simple mode

    FIELDS(NormalPlayCount)
};

/// Suggests manual mode once, after the second live in simple mode.
struct ManualModeRecommendPopup {
    /// Counts a live in simple mode, and opens the popup if it is due.
    static Task<> OpenAsync();
};

} // namespace Zav
