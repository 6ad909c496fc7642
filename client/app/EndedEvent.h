#pragma once
#include "client/api/RpcException.h"
#include "engine/core/Finally.h"
#include "engine/core/Task.h"

namespace Zav {

/// Tells the player that the event is over, then goes home. May be called while a screen loads.
Task<> LeaveEndedEventAsync();

/// Returns what a call of an event's screen returns: `co_await OrLeaveEventAsync(service.DrawAsync(id))`. When the
/// event is over, the player is told and led home before the exception continues.
template <class T> Task<T> OrLeaveEventAsync(Task<T> call) {
    co_return co_await OnError<RpcException>(std::move(call), [](const RpcException& error) {
        return error.Is(ApiStatusCode::TermsNotValid) ? LeaveEndedEventAsync() : Done();
    });
}

} // namespace Zav
