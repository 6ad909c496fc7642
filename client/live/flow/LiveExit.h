#pragma once
#include "client/api/RpcException.h"
#include "engine/core/Finally.h"
#include "engine/core/Task.h"

namespace Zav {

struct LiveStartInfo;

/// The exits from a live. The calling screen is gone when they complete.
struct LiveExit {
    /// Returns to the previous screen, or home when that is gone or its event is over.
    static Task<> GoBackAsync(std::shared_ptr<const LiveStartInfo> startInfo);
    /// Returns from the results to the screen that started the live. If that is gone, opens it anew or loads home, as
    /// the live's `WayBack` says.
    static Task<> ReturnAsync(std::shared_ptr<const LiveStartInfo> startInfo);
    /// Awaits a call about a live. If its event or series has ended, the player is told and taken away, and the
    /// exception is rethrown.
    template <class T> static Task<T> CallAsync(Task<T> call) {
        co_return co_await OnError<RpcException>(std::move(call),
                                                 [](const RpcException& refusal) { return AnswerAsync(refusal); });
    }
    /// Handles an error in the same way as `CallAsync`. Does nothing for any other error.
    static Task<> AnswerAsync(RpcException error);
    /// Closes all popups and loads the title, which reloads the player's record.
    static void ReturnToTitle();
};

} // namespace Zav
