#pragma once
#include "client/Namespace.h"
#include "framework/popup/Popup.h"

namespace Zav {

/// Awaits data that a popup needs before it opens. On a failure the unopened popup is destroyed.
template <class T> Task<T> DiscardOnFailure(Ptr<Zarodor::Popup::Popup> frame, Task<T> request) {
    try {
        co_return co_await request;
    } catch (...) {
        if (frame)
            frame->gameObject().Destroy();
        throw;
    }
}

} // namespace Zav
