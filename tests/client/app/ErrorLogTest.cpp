/*
 * Checks that errors, unlike warnings, reach the saved error log, even one thrown in a task that
 * was forgotten, and that the save data keeps the ten newest in order of arrival.
 */
#include "client/app/reports/ErrorLogGenerator.h"
#include "client/app/reports/ErrorLogSaveData.h"
#include "engine/core/Log.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

class ErrorLogTest : public ShellTest {
  protected:
    ErrorLogTest() { ErrorLogGenerator::StartErrorLogging(); } // in place of the check for logged errors

    static std::string Messages() {
        std::string result;
        for (auto& entry : ErrorLogSaveData::Load().Entries)
            result += entry.Message + ";";
        return result;
    }
};

TEST_F(ErrorLogTest, KeepsTheLastErrors) {
    Log::Warning("no error");
    Hold([](Held) -> Task<> {
        co_await NextFrame();
        throw Error("a task that nobody awaits");
    }).Forget();
    RunFrames(3);
    EXPECT_EQ(Messages(), "a task that nobody awaits;");

    // Thirteen errors have been logged after this loop, so the task's error, 1 and 2 drop out.
    for (int i = 1; i <= 12; ++i)
        Log::Error(std::to_string(i));
    RunFrames(1);
    EXPECT_EQ(Messages(), "3;4;5;6;7;8;9;10;11;12;");
}

} // namespace
} // namespace Zav
