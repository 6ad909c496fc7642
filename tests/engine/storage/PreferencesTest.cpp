/*
 * Checks that preferences survive closing, damage, a full disk and a killed process. Close writes
 * the changes and drops what is in memory, so the next Get reads from disk again; most tests use
 * that in place of a second run. Beside the file lies a copy named ".last", which steps in when
 * the file is damaged or older. The listener gathers log lines, so that tests can demand a report
 * or silence.
 */
#include "engine/storage/Preferences.h"

#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;
using namespace std::string_literals;

namespace {

class PreferencesTest : public testing::Test {
  protected:
    void SetUp() override {
        Log::SetListener([this](LogLevel, std::string_view line) { log += line; });
    }
    // The listener captures `this`, so it must go before the fixture does.
    void TearDown() override { Log::SetListener({}); }

    std::string log;
    Application application{{.headless = true}};
};

TEST_F(PreferencesTest, KeepsWhatWasSetAcrossRuns) {
    // The suffix makes a std::string that reaches past the zero. The backslash followed by a t
    // must not come back as a tab.
    const std::string text = "tab\t line\n back\\slash \\t 日本語 \0 end"s;
    Preferences::SetText("text", text);
    Preferences::SetText("key\twith\ntabs", "");
    Preferences::SetText("gone", "");
    Preferences::Delete("gone");
    Preferences::Close();

    EXPECT_EQ(Preferences::GetText("text"), text);
    // A key with an empty value exists, unlike a deleted one.
    EXPECT_TRUE(Preferences::Has("key\twith\ntabs"));
    EXPECT_FALSE(Preferences::Has("gone"));
    EXPECT_EQ(Preferences::GetText("gone", "default"), "default");

    Preferences::DeleteAll();
    Preferences::Close();
    EXPECT_FALSE(Preferences::Has("text"));
    EXPECT_EQ(log, "");
}

TEST_F(PreferencesTest, ADamagedFileIsReportedAndTheLastGoodCopyRead) {
    Preferences::SetText("token", "secret");
    Preferences::Close();
    const auto file = Folders::Home() / "preferences";
    const std::string good = ReadFile(file);
    // The file is emptied, loses its last three bytes, or keeps its length but holds only zeros.
    // The copy is left alone, so the token must come from there.
    for (const std::string& damaged :
         {std::string(), good.substr(0, good.size() - 3), std::string(good.size(), '\0')}) {
        log.clear();
        WriteFileSafely(file, damaged);
        EXPECT_EQ(Preferences::GetText("token"), "secret");
        EXPECT_NE(log.find(file.string()), std::string::npos) << log;
        EXPECT_EQ(log.find("secret"), std::string::npos) << "what is kept is nobody's business";
        Preferences::Close();
    }
    // With both unusable the preferences begin empty instead of throwing.
    WriteFileSafely(file, "nonsense");
    WriteFileSafely(file.string() + ".last", "nonsense");
    EXPECT_FALSE(Preferences::Has("token"));
}

TEST_F(PreferencesTest, TheCopyIsReadWhenTheFileIsOlder) {
    const auto file = Folders::Home() / "preferences";
    Preferences::SetText("token", "old");
    Preferences::Close();
    const std::string old = ReadFile(file);
    // The newer state must win although everything was deleted in between, so deleting must not
    // make a save look older.
    Preferences::DeleteAll();
    Preferences::SetText("token", "new");
    Preferences::Close();
    WriteFileSafely(file, old); // the machine went down before the system had written the last save
    EXPECT_EQ(Preferences::GetText("token"), "new");
}

TEST_F(PreferencesTest, ASaveReplacesALongerOne) {
    const auto file = Folders::Home() / "preferences";
    // Shorter texts follow longer ones, so a leftover tail of the former save would show up as
    // damage or a wrong length.
    for (const size_t length : {900, 800, 10, 20, 5}) {
        Preferences::SetText("text", std::string(length, 'x'));
        Preferences::Close();
        std::filesystem::remove(file.string() + ".last"); // so that only the file itself counts
        EXPECT_EQ(Preferences::GetText("text").size(), length);
    }
    EXPECT_EQ(log, "");
}

TEST_F(PreferencesTest, AFullDiskIsNamedAndTheChangesAreKept) {
    constexpr rlim_t Free = 4096;
    const std::string text(2 * Free, 'x');
    Preferences::SetText("text", text);
    std::string message;
    // Exceeding the size limit raises SIGXFSZ, which ends the process by default. Ignored, it lets
    // the write come back short or fail, as on a full disk.
    const auto formerHandler = signal(SIGXFSZ, SIG_IGN);
    rlimit former;
    getrlimit(RLIMIT_FSIZE, &former);
    // Only the soft limit is lowered, because an ordinary process could not raise the hard one
    // again.
    const rlimit full{Free, former.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    try {
        Preferences::Save();
    } catch (const Error& error) {
        message = error.what();
    }
    setrlimit(RLIMIT_FSIZE, &former);
    signal(SIGXFSZ, formerHandler);
    EXPECT_TRUE(message.ends_with("No space left on device")) << message;

    // No value is set again: the failed save must have left the changes pending.
    Preferences::Save();
    Preferences::Close();
    EXPECT_EQ(Preferences::GetText("text"), text);
}

TEST_F(PreferencesTest, ASaveIsCopiedBeforeTheProgramEnds) {
    const auto file = Folders::Home() / "preferences", copy = Folders::Home() / "preferences.last";
    Preferences::SetText("count", "1");
    Preferences::Save();
    // Waits up to ten seconds. Preferences are not closed here, so the copy must appear while the
    // program runs.
    for (int tries = 0; tries < 1000 && !exists(copy); ++tries) // a worker writes it
        usleep(10'000);
    EXPECT_EQ(ReadFile(copy), ReadFile(file));
}

TEST(PreferencesDeathTest, TheProgramEndsWithChangesThatWereNotSaved) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto end = [] {
        {
            // The application is destroyed with an unsaved change, and the exit after it must
            // still be orderly.
            Application program{{.headless = true}};
            Preferences::SetText("count", "1");
        }
        std::exit(0);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

// The default matters on the first run, since `stoi` throws on an empty text.
int SavedCount() { return std::stoi(Preferences::GetText("count", "0")); }

// Kills a process a hundred times while it saves. The next start must find at least what `Save` had returned for.
int KillWhileSaving() {
    const std::filesystem::path home = "/dev/shm/preferences-" + std::to_string(getpid()); // no disk to wait for
    Application application{{.headless = true, .home = home}};
    // Shared memory is the one place where the parent sees the child's progress after the fork. It
    // begins as zero.
    auto* saved = static_cast<std::atomic<int>*>(
        mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    for (int run = 0; run < 100; ++run) {
        const int before = *saved;
        pid_t child = fork();
        if (child == 0) {
            // The child leaves this loop only by being killed. Fifty texts of 0 to 499 characters
            // keep changing the length of the file.
            for (int count = SavedCount() + 1;; ++count) {
                Preferences::SetText("count", std::to_string(count));
                Preferences::SetText("text" + std::to_string(count % 50), std::string(size_t(count) % 500, 'x'));
                Preferences::Save();
                *saved = count;
            }
        }
        while (*saved == before)
            usleep(100);
        // The kill is spread over the first millisecond after a save: run 1 waits 37 µs, run 27
        // waits 999 and run 28 waits 36.
        usleep(useconds_t(run * 37 % 1000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        const int found = SavedCount();
        // One more than `saved` is allowed, because the kill may fall between the return of Save
        // and the store. A logged error counts as failure too.
        if (found < *saved || found > *saved + 1 || Log::ErrorCount()) {
            std::fprintf(stderr, "run %d: saved %d, found %d\n", run, saved->load(), found);
            return 1;
        }
        // Closed before the next fork, or the child would inherit loaded values instead of reading
        // the file.
        Preferences::Close();
    }
    remove_all(home);
    // Each run waits for at least one new save, so a hundred runs give at least 100.
    return *saved >= 100 ? 0 : 2;
}

TEST(PreferencesDeathTest, NothingSavedIsLostWhenTheProgramIsKilled) {
    GTEST_FLAG_SET(death_test_style,
                   "threadsafe"); // begins in a process that has no other threads, so that it can fork
    EXPECT_EXIT(_exit(KillWhileSaving()), testing::ExitedWithCode(0), "");
}

} // namespace
