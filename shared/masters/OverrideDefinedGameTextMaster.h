#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Other wording for named texts, see `DefinedGameTextType`. Keyed by name.
struct OverrideDefinedGameTextMaster : MasterBase<std::string, OverrideDefinedGameTextMaster> {
    std::string Key;
    std::string Text;

    FIELDS(Key, Text)
};

} // namespace Shared
