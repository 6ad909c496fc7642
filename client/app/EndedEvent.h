#pragma once
#include "client/api/RpcException.h"
#include "engine/core/Task.h"

namespace Zav {

/// Tells the player that the event is over, then goes home. May be called while a screen loads.
Task<> LeaveEndedEventAsync();

/// Returns what a call of an event's screen returns: `co_await OrLeaveEventAsync(service.DrawAsync(id))`. When the
/// event is over, the player is told and led home before the exception continues.
template <class T> Task<T> OrLeaveEventAsync(Task<T> call) {
    std::exception_ptr over;
    try {
        co_return co_await std::move(call);
    } catch (const RpcException& error) {
        if (!error.Is(ApiStatusCode::TermsNotValid))
            throw;
        over = std::current_exception();
    }
    co_await LeaveEndedEventAsync();
    std::rethrow_exception(over);
}

} // namespace Zav
