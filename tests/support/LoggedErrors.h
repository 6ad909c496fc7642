#pragma once
#include <string>

namespace engine {

/// Declares that the running test logs an error that contains `text`, once or more. The test fails if it does not.
void ExpectError(std::string text);

/// Fails the running test, when that ends, for each logged error that it did not declare with `ExpectError`.
/// Call it again after anything that replaces the log's listener.
void WatchLoggedErrors();

} // namespace engine
