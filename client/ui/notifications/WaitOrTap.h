#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Runs a delay that a tap on the button ends early. `wait` must react to its token.
inline Task<> WaitOrTapAsync(Ptr<Button> button, std::function<Task<>(CancellationToken)> wait,
                             CancellationToken token) {
    CancellationSource skip;
    const Disposing tap = button->OnClick().Subscribe([&skip] { skip.Cancel(); });
    const auto outside = token.OnCancel([&skip] { skip.Cancel(); });
    try {
        co_await wait(skip.Token());
    } catch (const OperationCanceled&) {
        token.ThrowIfCanceled();
    }
}

} // namespace Zav
