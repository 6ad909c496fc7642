#pragma once
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"

#include <optional>

namespace Zav {

/// What the player reads when the game refuses a call with one of these codes, in place of the code's usual sentence.
using RefusalTexts = std::vector<std::pair<ApiStatusCode, GameText>>;

/// Awaits a call. If it fails, the player reads why, and the result is empty; for a call without an answer it is false:
///
///     const auto status = co_await OrShowErrorAsync(service.SendAsync(id), {{ApiStatusCode::LimitExceed, "Enough!"}});
///     if (!status)
///         co_return;
///
/// When the player returns to the title, the caller ends here, like everywhere else.
template <class T>
Task<std::conditional_t<std::is_void_v<T>, bool, std::optional<T>>> OrShowErrorAsync(Task<T> call,
                                                                                     RefusalTexts texts = {}) {
    int statusCode = 0;
    try {
        if constexpr (std::is_void_v<T>) {
            co_await call;
            co_return true;
        } else
            co_return co_await call;
    } catch (const RpcException& error) {
        statusCode = error.StatusCode();
    }
    const auto text = std::ranges::find(texts, ApiStatusCode(statusCode), &RefusalTexts::value_type::first);
    if (text != texts.end())
        co_await Popup().ShowOkPopupAsync(text->second);
    else
        co_await Popup().ShowApiErrorPopupAsync(statusCode);
    co_return {};
}

} // namespace Zav
