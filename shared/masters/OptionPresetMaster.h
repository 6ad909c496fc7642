#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Play options that players can adopt, or that a live prescribes.
struct OptionPresetMaster : MasterBase<int, OptionPresetMaster> {
    int Id = 0;
    std::string Name;
    std::string Description;
    std::string Data; ///< JSON with the fields that it sets
    bool IsSelectable = false;
    std::string DataDescription; ///< JSON: descriptions of these settings, by category and label

    FIELDS(Id, Name, Description, Data, IsSelectable, DataDescription)
};

struct AssistOptionPresetMaster : MasterBase<int, AssistOptionPresetMaster> {
    int Id = 0;
    std::string Name;
    int StatusCode = 0; ///< bits: 8 tap, 4 scratch, 2 slider, 1 no changes of the scroll speed

    std::string GetTexturePath() const;

    FIELDS(Id, Name, StatusCode)
};

} // namespace Shared
