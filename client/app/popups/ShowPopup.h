#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/core/Disposable.h"

namespace Zav {

/// Names the creator of a class of popups. Full-screen popups have one of their own.
template <class T> struct CreatorOf {
    using Type = PopupCreator;
};

/// Destroys a popup that has never been opened.
void DiscardUnopened(const Ptr<Component>& content);

/// Blocks input until a popup opens, or this one is destroyed. It may have to fetch pictures first, and a second tap
/// would create another one.
Task<> BlockUntilOpenAsync(Ptr<Component> content);

/// Creates a popup of any kind, and returns what `show` does with it. A popup that has not opened by then is destroyed.
template <class T, class F> auto WithPopupAsync(F show) -> std::invoke_result_t<F&, T&> {
    const Ptr<T> popup = co_await CreatorOf<T>::Type::template CreateAsync<T>();
    const Disposing discard = Disposable([popup] { DiscardUnopened(popup); });
    BlockUntilOpenAsync(popup).Forget();
    co_return co_await show(*popup);
}

/// Creates a popup and calls its `ShowAsync` with these arguments. Returns what that returns:
/// `co_await ShowPopupAsync<StampCardPopup>(cards)`.
template <class T, class... Args>
auto ShowPopupAsync(Args... args) -> decltype(std::declval<T&>().ShowAsync(std::move(args)...)) {
    return WithPopupAsync<T>(
        [... args = std::move(args)](T& popup) mutable { return popup.ShowAsync(std::move(args)...); });
}

/// Does the same, and waits until the popup has closed.
template <class T, class... Args> Task<> ShowPopupAndWaitAsync(Args... args) {
    Ptr<T> popup;
    co_await WithPopupAsync<T>([&](T& created) {
        popup = created;
        return created.ShowAsync(std::move(args)...);
    });
    if (popup)
        co_await popup->WaitHideAsync();
}

} // namespace Zav
