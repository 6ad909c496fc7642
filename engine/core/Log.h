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

    /// Reports an error that nobody caught. Cancellations are not reported.
    static void Unhandled(const std::exception_ptr& error) noexcept;

    /// Hears every line besides the console, on the thread that writes it. One at a time; empty for none.
    static void SetListener(Listener listener);

    /// Writes every line to a file besides the console, from its beginning; an empty path for none.
    static void SetFile(const std::string& path);

    /// How many lines of level Error were written since the start.
    static int ErrorCount();

  private:
    static void Write(LogLevel level, std::string_view message);
};

} // namespace engine
