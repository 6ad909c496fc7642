/*
 * Tests how a visit copies the account's home into a folder of its own for a given day. Visit()
 * opens the account, lets OpenVisit make or reuse the copy, and returns the folder that is then
 * open. The tests compare both sides: files written during the copy, the server's id, accounts
 * added later and shared downloads.
 */
#include "localserver/host/Visit.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/ResourceList.h"
#include "localserver/store/PlayerStore.h"
#include "tests/shared/TableTest.h"

#include <thread>

using namespace LocalServer;

namespace {

class VisitTest : public TableTest {
  protected:
    // Visits change which home is open for the whole process, so the former one is opened again
    // for later tests.
    ~VisitTest() override { Folders::Open(home.parent_path(), true); }

    std::filesystem::path Visit(const std::string& day) const {
        Folders::Open(home, false);
        OpenVisit(day);
        return Folders::Home();
    }

    // Set before any visit, while Folders::Home() is still the home of the test.
    const std::filesystem::path home = Folders::Home() / "account";
};

TEST_F(VisitTest, ACopyHasAllFilesAsTheyWereAtOneMoment) {
    const std::string first = "keys.txt", second = "data/" + Zarodor::AssetManagement::ResourceListPath();
    create_directories(home / "server");
    PlayerStore(home / "server/players.db").SaveState(1, "Large", std::string(4'000'000, ' ')); // takes a while to read
    std::atomic<int> saved = 0, pause;
    // Writes each number to the first file and then to the second, so the first is equal or one
    // ahead at any moment. Bursts of 50 rounds alternate with pauses that double in length.
    const std::jthread game([&](const std::stop_token& end) {
        for (; !end.stop_requested(); pause = pause * 2) { // until it is long enough for the copy
            for (int i = 0; i < 50; ++i, ++saved)
                for (const std::string& file : {first, second})
                    WriteFileSafely(home / file, std::to_string(saved), AtomicFile::Flush::Later);
            std::this_thread::sleep_for(std::chrono::milliseconds(pause));
        }
    });
    for (const char* day : {"1", "2", "3"}) {
        // Starts again with a short pause, so that the copy of this day meets a busy writer too.
        pause = 5;
        // Waits for a new round, which proves that the writer is running and both files exist.
        for (const int before = saved; saved == before;)
            std::this_thread::yield();
        const auto copy = Visit(day);
        // With "7" in the first file and "6" in the second, the copy fell between two writes. A
        // negative number or more than 1 would mean that the files were read at different moments.
        const int ahead = std::stoi(ReadFile(copy / first)) - std::stoi(ReadFile(copy / second));
        EXPECT_TRUE(ahead == 0 || ahead == 1) << ahead;
    }
}

TEST_F(VisitTest, TheCopyIsAnotherServer) {
    create_directories(home / "server");
    const std::string own = PlayerStore(home / "server/players.db").ServerId();
    EXPECT_NE(PlayerStore(Visit("day") / "server/players.db").ServerId(), own);
}

TEST_F(VisitTest, AVisitWithoutAnAccountGetsOneThatCameLater) {
    create_directories(home / "server");
    const auto players = Visit("day") / "server/players.db";
    PlayerStore(home / "server/players.db").Add();
    {
        // An open store stands for a server that runs in the visit's folder, whose files must not
        // be replaced.
        PlayerStore running(players);
        Visit("day");
        EXPECT_TRUE(running.IsEmpty());
    }
    EXPECT_TRUE(PlayerStore(players).IsEmpty()) << "it was replaced while a server ran there";
    // Now nobody uses the folder, and its store is still empty, so the account is copied after
    // all.
    Visit("day");
    EXPECT_FALSE(PlayerStore(players).IsEmpty());
}

TEST_F(VisitTest, DownloadsAreSharedUntilTheyChange) {
    WriteFileSafely(home / "data/folder/file", "old");
    WriteFileSafely(home / "data/large.part", "unfinished");
    const auto copy = Visit("day") / "data";
    // True when both paths lead to the same file on disk, so a download takes its space once.
    EXPECT_TRUE(equivalent(copy / "folder/file", home / "data/folder/file"));
    EXPECT_FALSE(exists(copy / "large.part")) << "it would grow in both";
}

} // namespace
