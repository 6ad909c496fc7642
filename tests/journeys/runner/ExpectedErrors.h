#pragma once
#include <string>

namespace Zav {

/// The errors in the log that a journey provokes itself. Any other fails it.
class ExpectedErrors {
  public:
    /// Expects errors whose message contains this text.
    static void Add(std::string text);
    /// Expects what is logged when the game goes on without a file that never arrives.
    static void AddLostFiles();
    /// How many of them were logged.
    static int Count();
    /// Throws if another error was logged.
    static void RequireNoOther();
};

} // namespace Zav
