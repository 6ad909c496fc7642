/*
 * Checks how files get their names, which relative paths are accepted, and who deletes the home
 * folders of headless runs. An AtomicFile collects its content in a part file, which is dropped,
 * kept for resuming or committed under the real name. The home folders are told apart by a lock:
 * an Application that starts deletes neighbours that nobody holds.
 */
#include "engine/storage/Files.h"

#include "engine/app/Application.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Folders.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <thread>

using namespace engine;

namespace {

TEST(FilesTest, AFileHasItsNameOnlyWhenItIsComplete) {
    Application application{{.headless = true}};
    auto path = Folders::TemporaryCache() / "new folder" / "file";
    auto part = AtomicFile::PartOf(path);
    {
        AtomicFile file(path);
        file.Write("one");
        EXPECT_FALSE(exists(path));
    }
    EXPECT_FALSE(exists(part)) << "given up";
    {
        AtomicFile file(path);
        file.Write("one");
        file.Keep();
    }
    // Keep leaves only the part file, which the next AtomicFile resumes with its three bytes.
    EXPECT_FALSE(exists(path));
    {
        AtomicFile file(path, AtomicFile::Begin::Resumed);
        EXPECT_EQ(file.Size(), 3u);
        file.Write("two");
        file.Commit();
    }
    EXPECT_EQ(ReadFile(path), "onetwo");
    WriteFileSafely(path, "three");
    EXPECT_EQ(ReadFile(path), "three");
    EXPECT_FALSE(exists(part));
    EXPECT_THROW(ReadFile(part), Error);
    EXPECT_THROW(WriteFileSafely(path / "below a file", ""), Error);
}

TEST(FilesTest, AnUntrustedPathStaysInsideItsFolder) {
    // Dots are refused only as a whole component, so "a..b/..c" passes.
    for (const char* path : {"a", "a/b.txt", "a//b", "./a", "a..b/..c", "plain/movie/ondemand/music_0000001.usm"})
        EXPECT_EQ(PathInside("/data", path), std::filesystem::path("/data") / path);
    // "a/.." would stay inside but names the folder itself. Joining "/a" with std::filesystem
    // would drop "/data" altogether.
    for (const char* path : {"", ".", "..", "/a", "//a", "a/", "../a", "a/../../b", "a/..", "a\\b", "..\\a"})
        EXPECT_THROW(PathInside("/data", path), Error) << path;
    // The explicit length keeps the zero in the view, since a C string would end there.
    EXPECT_THROW(PathInside("/data", std::string_view("a\0b", 3)), Error);
}

/// Another test program that starts at the same time may be the one that deletes it.
bool IsDeletedSoon(const std::filesystem::path& path) {
    // Waits up to ten seconds.
    for (int wait = 0; exists(path) && wait < 1000; ++wait)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return !exists(path);
}

TEST(FilesTest, EveryHeadlessRunHasAHomeOfItsOwn) {
    std::filesystem::path home;
    {
        Application application{{.headless = true}};
        home = Folders::Home();
        EXPECT_GT(FreeBytes(home), 0u);
        EXPECT_THROW(FreeBytes(home / "missing"), Error);
    }
    EXPECT_FALSE(exists(home));

    const auto left = home.parent_path() / "left", used = home.parent_path() / "used";
    const auto kept = home.parent_path().parent_path() / "home-anna"; // somebody's `--home`
    create_directories(left / "data");
    create_directories(kept);
    {
        FileHandle program; // perhaps in another container
        do {                // again if another test program has just taken it for a left one
            create_directories(used);
            program = FileHandle(open(used.c_str(), O_RDONLY | O_DIRECTORY));
            // The lock succeeds even on a folder that was deleted after it was opened, so the loop
            // checks afterwards that the name is still there.
            flock(program.Get(), LOCK_SH);
        } while (!exists(used));
        // Declared after `program`, so it starts and ends while the lock is held.
        const Application next{{.headless = true}};
        EXPECT_EQ(Folders::Home(), home);
        EXPECT_TRUE(IsDeletedSoon(left));
        EXPECT_TRUE(exists(used));
        // `remove` returns true only if the folder was still there, and cleans it up as well.
        EXPECT_TRUE(remove(kept));
    }
    // The lock went with `program`, so the same folder now counts as left behind.
    const Application last{{.headless = true}};
    EXPECT_TRUE(IsDeletedSoon(used));
}

} // namespace
