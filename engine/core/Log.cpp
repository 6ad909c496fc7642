#include "engine/core/Log.h"

#include "engine/core/Error.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace engine {
namespace {

std::mutex mutex;
Log::Listener listener;
std::atomic<int> errors;

} // namespace

void Log::Write(LogLevel level, std::string_view message) {
    static constexpr const char* Marks[] = {"", "warning: ", "error: "};
    if (level == LogLevel::Error)
        ++errors;
    Listener heard;
    {
        std::lock_guard lock(mutex);
        std::fprintf(stderr, "%s%.*s\n", Marks[int(level)], int(message.size()), message.data());
        heard = listener;
    }
    if (heard)
        heard(level, message);
}

void Log::Unhandled(const std::exception_ptr& error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (const OperationCanceled&) {
    } catch (...) {
        Error(Describe(error));
    }
}

void Log::SetListener(Listener value) {
    std::lock_guard lock(mutex);
    listener = std::move(value);
}

int Log::ErrorCount() { return errors; }

} // namespace engine
