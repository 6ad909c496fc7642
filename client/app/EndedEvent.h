#pragma once
#include "client/api/RpcException.h"
#include "engine/core/Finally.h"
#include "engine/core/Task.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Tells the player that the event is over. May be called while a screen loads. If that event is given and its points
/// are being counted, the player is also asked to wait for the results.
Task<> ShowEventEndedAsync(EventMaster::Row event = nullptr);
/// The same, then goes home.
Task<> LeaveEndedEventAsync(EventMaster::Row event = nullptr);

/// Returns what a call of an event's screen returns: `co_await OrLeaveEventAsync(service.DrawAsync(id))`. When the
/// event is over, the player is told and led home before the exception continues.
template <class T> Task<T> OrLeaveEventAsync(Task<T> call, EventMaster::Row event = nullptr) {
    co_return co_await OnError<RpcException>(std::move(call), [event](const RpcException& error) {
        return error.Is(ApiStatusCode::TermsNotValid) ? LeaveEndedEventAsync(event) : Done();
    });
}

/// Tells the player that the shift of a rave is over, and leads to the event top. Between shifts and after the event it
/// is home.
Task<> LeaveEndedShiftAsync(EventMaster::Row event);

/// Like `OrLeaveEventAsync`, for the screens of a rave, where mostly a shift is over and not the event.
template <class T> Task<T> OrLeaveShiftAsync(Task<T> call, EventMaster::Row event) {
    co_return co_await OnError<RpcException>(std::move(call), [event](const RpcException& error) {
        return error.Is(ApiStatusCode::TermsNotValid) ? LeaveEndedShiftAsync(event) : Done();
    });
}

} // namespace Zav
