#pragma once
#include "client/api/RpcException.h"
#include "engine/core/Task.h"

namespace Zav {

struct LiveStartInfo;

/// The ways out of a live. Nobody who waits for them is there any more when they end.
struct LiveExit {
    /// To where the player came from; home when that is gone, or when its event is over. Links work again.
    static Task<> GoBackAsync(std::shared_ptr<const LiveStartInfo> startInfo);
    /// Awaits a call about a live. When its event or its series of lives turns out to be over, the player is told and
    /// led away, and the error is raised all the same.
    template <class T> static Task<T> CallAsync(Task<T> call) {
        std::optional<RpcException> refusal;
        std::exception_ptr error;
        try {
            co_return co_await std::move(call);
        } catch (const RpcException& refused) {
            refusal = refused;
            error = std::current_exception();
        }
        co_await AnswerAsync(*refusal);
        std::rethrow_exception(error);
    }
    /// The same for an error that is at hand. Others than these two are left to the caller.
    static Task<> AnswerAsync(RpcException error);
    /// Where the player's record is read afresh. Popups that are open go.
    static void ReturnToTitle();
};

} // namespace Zav
