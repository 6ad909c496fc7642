#pragma once
#include "shared/events/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventRaveService : Interface {
    static constexpr std::string_view Name = "IEventRaveService";

    METHOD(GetTutorialPhaseAsync, RaveTutorialPhase())
    COMMAND(UpdateTutorialPhaseAsync, void(RaveTutorialPhase phase))
};

} // namespace Shared
