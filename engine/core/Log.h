#pragma once
#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// The engine's log: lines for developers, never shown to players. Any thread may write.
class Log {
  public:
    using Listener = std::function<void(LogLevel, std::string_view message)>;

    static void Info(std::string_view message) { Write(LogLevel::Info, message); }
    static void Warning(std::string_view message) { Write(LogLevel::Warning, message); }
    static void Error(std::string_view message) { Write(LogLevel::Error, message); }

    /// Logs an uncaught exception. Cancellations are ignored.
    static void Unhandled(const std::exception_ptr& error) noexcept;

    /// Receives every line, on the thread that logs it. There is one listener; pass an empty one to remove it.
    static void SetListener(Listener listener);

    /// Also writes every line to this file, truncating it; an empty path turns that off.
    static void SetFile(const std::string& path);

    /// How many lines of level Error were written since the start.
    static int ErrorCount();

  private:
    static void Write(LogLevel level, std::string_view message);
};

} // namespace engine
