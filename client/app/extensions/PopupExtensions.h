#pragma once
#include "client/Namespace.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// Closes the popup at the first event, then runs the function.
template <class V>
Disposable SetCloseThen(const Stream<V>& event, Zarodor::Popup::PopupContentBase& popup, std::function<Task<>()> next) {
    return event.Take(1).Subscribe([popup = Ptr<Zarodor::Popup::PopupContentBase>(&popup), next] {
        Hold([popup, next](Held) -> Task<> {
            co_await popup->HideAsync();
            co_await next();
        }).Forget();
    });
}

} // namespace Zav
