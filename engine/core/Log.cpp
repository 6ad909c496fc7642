/*
 * Sends each message to stderr, to an optional file and to an optional listener. One mutex guards
 * the file and the listener and keeps lines from different threads apart, while the error count is
 * atomic and needs no lock.
 */
#include "engine/core/Log.h"

#include "engine/core/Error.h"

#include <atomic>
#include <cstdio>
#include <memory>
#include <mutex>

namespace engine {
namespace {

std::mutex mutex;
Log::Listener listener;
std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(nullptr, std::fclose);
std::atomic<int> errors;

} // namespace

void Log::Write(LogLevel level, std::string_view message) {
    // Indexed by LogLevel, so the order must match the enum.
    static constexpr const char* Marks[] = {"", "warning: ", "error: "};
    if (level == LogLevel::Error)
        ++errors;
    Listener heard;
    {
        std::lock_guard lock(mutex);
        for (std::FILE* target : {stderr, file.get()})
            if (target)
                std::fprintf(target, "%s%.*s\n", Marks[int(level)], int(message.size()), message.data());
        // Flushed after each line, so the file is complete up to the last message even if the
        // program crashes.
        if (file)
            std::fflush(file.get());
        heard = listener;
    }
    // Called on a copy after the lock is released: the mutex is not recursive, so a listener that
    // logs would otherwise block itself.
    if (heard)
        heard(level, message);
}

void Log::Unhandled(const std::exception_ptr& error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (const OperationCanceled&) {
    } catch (...) {
        // Inside this class, Error is the logging function, not the exception type.
        Error(Describe(error));
    }
}

void Log::SetListener(Listener value) {
    std::lock_guard lock(mutex);
    listener = std::move(value);
}

void Log::SetFile(const std::string& path) {
    std::lock_guard lock(mutex);
    // If the file cannot be opened the pointer is null, and Write skips it.
    file.reset(path.empty() ? nullptr : std::fopen(path.c_str(), "w"));
}

int Log::ErrorCount() { return errors; }

} // namespace engine

#if __has_feature(address_sanitizer)
/// The sanitizers then name functions and lines. By themselves they do not know the program under this name.
extern "C" const char* __asan_default_options() { return "external_symbolizer_path=/usr/bin/llvm-symbolizer-19"; }
#endif
