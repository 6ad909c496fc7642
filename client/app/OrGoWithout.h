#pragma once
#include "client/Namespace.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"

namespace Zav {

/// Awaits something that its flow can do without, such as a picture:
///
///     const auto logo = co_await OrGoWithoutAsync(TextureCache::Instance().GetOrLoadAsync(path), "the event's logo");
///
/// A failure is only logged, and the result is empty; for a task without a result it is false. The return to the title
/// ends the caller here, like everywhere else.
template <class T>
Task<std::conditional_t<std::is_void_v<T>, bool, T>> OrGoWithoutAsync(Task<T> task, std::string what) {
    try {
        if constexpr (std::is_void_v<T>) {
            co_await task;
            co_return true;
        } else
            co_return co_await task;
    } catch (const OperationCanceled&) {
        throw;
    } catch (const std::exception& error) {
        Log::Warning(what + " is missing: " + error.what());
    }
    co_return {};
}

} // namespace Zav
