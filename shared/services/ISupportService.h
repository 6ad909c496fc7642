/*
 * Fetches the support data and counts accesses to FAQ entries by their id.
 */
#pragma once
#include "shared/outgame/Information.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ISupportService : Interface {
    static constexpr std::string_view Name = "ISupportService";

    METHOD(GetSupportDataAsync, SupportData())
    QUIET_COMMAND(CountFAQAccessAsync, void(int id))
};

} // namespace Shared
