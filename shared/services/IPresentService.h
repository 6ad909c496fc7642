/*
 * Lists presents and claims those whose ids are given; both calls return a PresentResponse.
 */
#pragma once
#include "shared/outgame/Presents.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IPresentService : Interface {
    static constexpr std::string_view Name = "IPresentService";

    METHOD(GetAllPresentsAsync, PresentResponse())
    COMMAND(ClaimAsync, PresentResponse(std::vector<int64_t> presentIds))
};

} // namespace Shared
