#include "tests/support/LoggedErrors.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <gtest/gtest.h>
#include <mutex>

namespace engine {
namespace {

std::mutex mutex; ///< any thread logs
std::set<std::string> logged;
std::vector<std::string> expected, allowed; ///< what is expected is allowed too

/// Runs after the fixture is destroyed, so that errors of the application's shutdown count too.
class ErrorCheck : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { WatchLoggedErrors(); }
    void OnTestEnd(const testing::TestInfo&) override {
        Log::SetListener(nullptr);
        const std::lock_guard lock(mutex);
        for (const std::string& error : logged)
            if (std::ranges::none_of(allowed, [&](const std::string& text) { return Contains(error, text); }))
                ADD_FAILURE() << "Unexpected error in the log (declare intended ones with ExpectError): " << error;
        for (const std::string& text : expected)
            if (std::ranges::none_of(logged, [&](const std::string& error) { return Contains(error, text); }))
                ADD_FAILURE() << "No logged error contains: " << text;
        logged.clear();
        expected.clear();
        allowed.clear();
    }
};

// Listeners hear of a test's end in reverse order, so this one comes before the printer.
const bool isInstalled = (testing::UnitTest::GetInstance()->listeners().Append(new ErrorCheck), true);

} // namespace

void ExpectError(std::string text) {
    expected.push_back(text);
    AllowError(std::move(text));
}

void AllowError(std::string text) { allowed.push_back(std::move(text)); }

void WatchLoggedErrors() {
    Log::SetListener([](LogLevel level, std::string_view message) {
        const std::lock_guard lock(mutex);
        if (level == LogLevel::Error)
            logged.emplace(message);
    });
}

} // namespace engine
