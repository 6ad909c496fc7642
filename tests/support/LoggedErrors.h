#pragma once
#include <string>

namespace engine {

/// Declares that the running test logs an error that contains `text`, once or more. The test fails if it does not.
void ExpectError(std::string text);
/// Like `ExpectError`, for an error that need not occur.
void AllowError(std::string text);

/// A logged error that a test did not declare with `ExpectError` fails it. Every test starts with this watch; call it
/// again after anything that replaces the log's listener.
void WatchLoggedErrors();

} // namespace engine
