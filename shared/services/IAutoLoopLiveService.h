/*
 * Declares the calls for the status, start, finish, break and daily limit of repeating lives. Only
 * the status query goes without a request token; the others carry one, so a retry replays the
 * first response.
 */
#pragma once
#include "shared/live/AutoLoopLive.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// Lives that repeat themselves.
struct IAutoLoopLiveService : Interface {
    static constexpr std::string_view Name = "IAutoLoopLiveService";

    METHOD(GetStatusAsync, AutoLoopLiveStatusResponse())
    COMMAND(InitialStartAsync, AutoLoopLiveStartResponse(AutoLoopLiveInitialStartRequest request))
    COMMAND(StartAsync, AutoLoopLiveStartResponse(AutoLoopLiveStartRequest request))
    COMMAND(FinishAsync, AutoLoopLiveResult(AutoLoopLiveFinishRequest request))
    COMMAND(BreakAsync, AutoLoopLiveBreakResponse())
    COMMAND(ExtendAutoLoopLiveDailyLimitAsync, ExtendAutoLoopLiveDailyLimitResponse())
};

} // namespace Shared
