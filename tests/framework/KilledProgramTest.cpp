#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/savedata/SaveData.h"
#include "framework/serializers/JsonUtilitySerializer.h"
#include "tests/framework/AssetEncryption.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;
using namespace Zarodor::AssetManagement;

// A program saves and downloads without end and is killed again and again, each time at another moment.

namespace {

struct CountSaveData : Zarodor::SaveData::SaveData<CountSaveData> {
    int Count = 0;
    std::string Filling;
    FIELDS(Count, Filling)
};

} // namespace

TYPE_NAME(CountSaveData)

namespace {

constexpr int Runs = 300, LeastRuns = 50, FileCount = 8;
constexpr std::chrono::seconds LongEnough(7); // for a busy machine; the minimum number of runs is then sufficient

/// The state that the processes share.
struct Shared {
    std::atomic<int> port;
    std::atomic<int> revision;         ///< the server's; in each of them every third file changes
    std::atomic<int> saved;            ///< what the program saved last
    std::atomic<int> files[FileCount]; ///< the revisions that the program reported as downloaded
};
Shared* shared;

std::string PathOf(int file) { return (file % 4 ? "images/" : "plain/") + std::to_string(file); }
int RevisionOf(int file, int listRevision) { return listRevision - (listRevision + file) % 3; }
std::string ContentOf(int file, int revision) {
    std::string word = PathOf(file) + ' ' + std::to_string(revision) + '\n', content;
    while (content.size() < size_t(file * 800)) // the largest take many packets
        content += word;
    return content;
}

std::string Answer(std::string path) {
    if (path.ends_with(".enc"))
        path.resize(path.size() - 4);
    const int listRevision = shared->revision;
    OrderedMap<std::string, ServerItem> list;
    for (int file = 0; file < FileCount; ++file) {
        if (path != PathOf(file) && path != "AndroidResourceList.msgpack")
            continue;
        const std::string content = ContentOf(file, RevisionOf(file, listRevision));
        const std::string bytes = file % 4 ? EncryptAsset(content) : content;
        if (path == PathOf(file))
            return bytes;
        list[PathOf(file)] = {RevisionOf(file, listRevision), int(bytes.size())};
    }
    list["AndroidResourceList.msgpack"] = {listRevision, 1};
    return EncryptAsset(ToMessagePack(list));
}

Task<> SaveAndDownload() {
    RevisionManager& manager = RevisionManager::Create();
    manager.SetResourceUrl("http://127.0.0.1:" + std::to_string(shared->port) + "/");
    for (;;) {
        co_await manager.UpdateServerRevisionAsync(uint32_t(shared->revision.load()));
        for (int file = 0; file < FileCount; ++file) {
            const bool isNew = !manager.DownloadedItems().contains(PathOf(file));
            if (co_await manager.DownloadAsync(PathOf(file)))
                shared->files[file] = manager.DownloadedItems().at(PathOf(file));
            if (!isNew)
                continue;
            CountSaveData data = CountSaveData::Load();
            data.Count = shared->saved + 1;
            data.Filling = std::string(size_t(data.Count) % 300, 'x');
            data.Save();
            shared->saved = data.Count;
        }
        manager.OnBatchDownloadCompleted();
        for (auto& file : shared->files)
            file = 0; // the next list may delete it
        ++shared->revision;
        co_await NextFrame(); // a frame waits for everything that was requested in it
    }
}

/// Completes when the server has reached that revision.
void SaveAndDownload(const std::filesystem::path& home, int lastRevision) {
    Application application{{.headless = true, .home = home}};
    auto task = SaveAndDownload();
    while (!task.IsDone() && shared->revision < lastRevision)
        application.RunFrame();
}

/// What is wrong after the program was killed; empty when nothing is.
std::string FindLoss(const std::filesystem::path& home) {
    Folders::Open(home, false);
    const int saved = shared->saved, found = CountSaveData::Load().Count;
    Preferences::Close();
    if (found != saved && found != saved + 1)
        return "saved " + std::to_string(saved) + ", found " + std::to_string(found);
    const auto& items = RevisionManager::Create().DownloadedItems();
    for (int file = 0; file < FileCount; ++file) {
        auto item = items.find(PathOf(file));
        if (item == items.end() ? shared->files[file] != 0 : item->second < shared->files[file])
            return PathOf(file) + " was downloaded and is not in the list";
        if (item == items.end())
            continue;
        std::string content = ReadFile(Folders::PersistentData() / (PathOf(file) + (file % 4 ? ".enc" : "")));
        if ((file % 4 ? AssetDecrypter::Decrypt(content) : content) != ContentOf(file, item->second))
            return PathOf(file) + " is not what the list says";
    }
    return {};
}

template <class F> pid_t Fork(F run) {
    pid_t child = _Fork(); // without the sanitizer's hook, which takes ten times as long
    if (child == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL); // never outlives the test
        run();
        _exit(0);
    }
    return child;
}

bool HasEnded(pid_t child) {
    siginfo_t end = {};
    return waitid(P_PID, id_t(child), &end, WEXITED | WNOHANG | WNOWAIT) || end.si_pid;
}

int KillAgainAndAgain() {
    const std::filesystem::path home = "/dev/shm/killed-" + std::to_string(getpid()); // no disk to wait for
    shared =
        static_cast<Shared*>(mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    shared->revision = 3;
    Zarodor::SaveData::SaveDataManager::SetCipherFromConfig();
    Zarodor::SaveData::SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();
    const pid_t server = Fork([&] {
        HttpServer files(
            home, {.answer = [](const HttpRequest& request) { return HttpResponse{.body = Answer(request.url)}; }});
        shared->port = files.Port();
        pause();
    });
    while (!shared->port)
        usleep(300);

    SaveAndDownload(home, 5); // initializes the libraries here instead of in every child

    std::string loss;
    const auto end = std::chrono::steady_clock::now() + LongEnough;
    int run = 0;
    for (; run < Runs && loss.empty() && (run < LeastRuns || std::chrono::steady_clock::now() < end); ++run) {
        const int before = shared->saved;
        const pid_t program = Fork([&] { SaveAndDownload(home, INT_MAX); });
        while (shared->saved < before + run % 5 && !HasEnded(program))
            usleep(200);
        usleep(useconds_t(run * 37 % 2000));
        loss = HasEnded(program) ? "the program ended by itself" : "";
        kill(program, SIGKILL);
        waitpid(program, nullptr, 0);
        try {
            if (loss.empty())
                loss = FindLoss(home);
        } catch (const Error& error) {
            loss = error.what();
        }
    }
    kill(server, SIGKILL);
    waitpid(server, nullptr, 0);
    Folders::Open(home, true);
    Folders::Close();
    std::fprintf(stderr, "%s killed %d times, revision %d, saved %d times\n", loss.c_str(), run,
                 shared->revision.load(), shared->saved.load());
    return loss.empty() && shared->saved > run && shared->revision > run / 5 ? 0 : 1;
}

TEST(KilledProgramDeathTest, NothingIsLostAndEveryStartWorks) {
    // Begins in a process that has no other threads, so that it can fork.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Recording the stacks of allocations takes the sanitizer longer than everything else here, and other tests do it.
    setenv("ASAN_OPTIONS",
           "malloc_context_size=0:quarantine_size_mb=0:thread_local_quarantine_size_kb=0:"
           "detect_stack_use_after_return=0",
           true);
    EXPECT_EXIT(_exit(KillAgainAndAgain()), testing::ExitedWithCode(0), "");
}

} // namespace
