/*
 * Checks how RevisionManager keeps downloaded files in step with a server's list of revisions.
 * Publish writes files and a list for the test server, Report tells the manager which revision the
 * server has, and the manager then fetches the list if it needs to and works out the batch still
 * to be downloaded. What has arrived is recorded in a list on the device, which Restart makes a
 * new manager read. The server's hooks run on its own threads, while the manager advances only as
 * the tests run frames.
 */
#include "framework/assetmanagement/RevisionManager.h"

#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/FileDownloader.h"
#include "tests/framework/AssetEncryption.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Zarodor::AssetManagement;
using testing::ElementsAre;
using testing::HasSubstr;
using Zarodor::Network::RequestException;

namespace {

// Both sides use this name. The server's list is compressed and enciphered, with ".enc" added; the
// device's own record is plain MessagePack. The list is also an entry in itself.
const std::string ListName = "AndroidResourceList.msgpack";

class RevisionManagerTest : public testing::Test {
  protected:
    RevisionManagerTest() {
        Log::SetListener([this](LogLevel, std::string_view line) { (log += line) += '\n'; });
        Restart();
    }
    // These callbacks are static and hold references to the fixture or to locals of a test, so
    // they must not outlive it. The flag is static too and would carry over.
    ~RevisionManagerTest() override {
        FileDownloader::SetRetryConfirm({});
        RevisionManager::SetRetryConfirm({});
        RevisionManager::NeedsForceCacheClear = false;
        Log::SetListener({});
    }

    /// Simulates a restart of the program.
    void Restart() {
        // Only the manager is new. The server and the files on the device stay, so it has to find
        // its state on disk.
        manager = &RevisionManager::Create();
        manager->SetResourceUrl(server.Url());
    }

    /// Makes the server offer these files, with their own names as their content.
    void Publish(int revision, std::vector<std::pair<std::string, int>> files) {
        OrderedMap<std::string, ServerItem> list;
        for (auto& [path, fileRevision] : files) {
            // The content names its revision, such as "kept 1", so a test can tell which version
            // it has.
            const std::string content = path + " " + std::to_string(fileRevision);
            // The list gives the size as transferred, which for an enciphered file is that of its
            // ciphertext.
            list[path] = {fileRevision, int((IsPlain(path) ? content : EncryptAsset(content)).size())};
            Serve(path, content);
        }
        // The list's own entry comes last, which is why it ends the expected batches.
        list[ListName] = {revision, 0};
        WriteFileSafely(source / (ListName + ".enc"), EncryptAsset(CompressMessage(ToMessagePack(list))));
    }
    void Serve(const std::string& path, const std::string& content) {
        bool isPlain = path.find("plain") != path.npos || path.find("PLAIN") != path.npos;
        try {
            // PathInside throws for a path that leads out of the server's folder, which one test
            // publishes on purpose.
            WriteFileSafely(PathInside(source, isPlain ? path : path + ".enc"),
                            isPlain ? content : EncryptAsset(content));
        } catch (const Error&) {
            // only the list names it
        }
    }

    template <class T> T Run(Task<T> task) {
        while (!task.IsDone())
            application.RunFrame();
        // The task is done, so its result can be taken without a coroutine. An exception from the
        // task is thrown here, which the tests of failures rely on.
        return task.operator co_await().await_resume();
    }
    bool Download(const std::string& path) { return Run(manager->DownloadAsync(path)); }
    void Report(uint32_t revision) { Run(manager->UpdateServerRevisionAsync(revision)); }
    void DownloadBatch() {
        // The batch also names the list itself. Asking for that succeeds without another transfer.
        for (const ResourceFile& file : manager->NeedsUpdateBatchFiles())
            EXPECT_TRUE(Download(file.Path)) << file.Path;
        manager->OnBatchDownloadCompleted();
    }
    std::vector<std::string> Batch() const {
        std::vector<std::string> paths;
        for (const ResourceFile& file : manager->NeedsUpdateBatchFiles())
            paths.push_back(file.Path);
        return paths;
    }
    /// The content of a downloaded file, "none" where there is none.
    std::string Local(const std::string& path) const {
        if (exists(target / path))
            return ReadFile(target / path);
        return exists(target / (path + ".enc")) ? AssetDecrypter::Decrypt(ReadFile(target / (path + ".enc"))) : "none";
    }
    // The server's threads write these counts, so reading them needs the lock. A path that was
    // never requested gives 0.
    int RequestsFor(const std::string& path) {
        std::lock_guard lock(mutex);
        return requests[path];
    }

    Application application{{.headless = true}};
    std::filesystem::path source = Folders::TemporaryCache() / "server", target = Folders::PersistentData();
    // An empty result lets the server send the file from `source`; a test replaces this to give a
    // reply of its own.
    std::function<std::optional<HttpResponse>(const HttpRequest&)> answer = [](auto&) { return std::nullopt; };
    // When set, a transfer breaks off after this many bytes.
    std::optional<uint64_t> cutAfter;
    std::mutex mutex; // the server has threads of its own
    std::map<std::string, int> requests;
    // Declared after everything its hooks use, so that it is destroyed before them.
    HttpServer server{source, HttpServer::Hooks{
                                  .answer =
                                      [this](const HttpRequest& request) {
                                          // The unnamed guard lasts until the end of this
                                          // statement, so it covers the count but not the call of
                                          // `answer`. One test makes `answer` wait while it polls
                                          // RequestsFor; holding the lock there would block both.
                                          std::lock_guard(mutex), ++requests[request.url];
                                          return answer(request);
                                      },
                                  .cutAfter = [this](const std::string&) { return cutAfter; },
                              }};
    RevisionManager* manager = nullptr;
    std::string log;
};

TEST_F(RevisionManagerTest, ANewDeviceGetsTheBatchAndKeepsItAcrossStarts) {
    Publish(7, {{"Master/A.msgpack", 3}, {"PLAIN/movie.usm", 7}, {"voice/OnDemand/1.acb", 1}});
    // A device without a record starts with the list alone, at revision 0.
    EXPECT_EQ(manager->DownloadedItems(), (LocalResourceList::Map{{ListName, 0}}));
    Report(7);
    // The file under "OnDemand" is left out of the batch and comes only when it is asked for.
    EXPECT_THAT(Batch(), ElementsAre("Master/A.msgpack", "PLAIN/movie.usm", ListName));
    DownloadBatch();
    EXPECT_EQ(Local("Master/A.msgpack"), "Master/A.msgpack 3");
    EXPECT_TRUE(exists(target / "PLAIN/movie.usm"));
    Report(7);
    // Reporting a revision whose list is already here does not fetch it again.
    EXPECT_EQ(RequestsFor(ListName + ".enc"), 1);

    // The file that is already here and the one the list does not know are both left out. The size
    // is that of the enciphered file.
    EXPECT_THAT(manager->GetNeedsDownloadFiles({"voice/OnDemand/1.acb", "PLAIN/movie.usm", "unknown"}),
                ElementsAre(ResourceFile{"voice/OnDemand/1.acb", int(file_size(source / "voice/OnDemand/1.acb.enc"))}));
    EXPECT_TRUE(Download("voice/OnDemand/1.acb"));
    EXPECT_FALSE(Download("unknown"));
    EXPECT_TRUE(Download(ListName));

    Restart();
    Report(7);
    EXPECT_THAT(Batch(), ElementsAre());
    // Three files and the list itself. The file asked for next is on record, so it succeeds
    // without a second request.
    EXPECT_EQ(manager->DownloadedItems().size(), 4u);
    EXPECT_TRUE(Download("voice/OnDemand/1.acb"));
    EXPECT_EQ(RequestsFor("voice/OnDemand/1.acb.enc"), 1);
    EXPECT_EQ(log, "");
}

TEST_F(RevisionManagerTest, ANewerListDeletesWhatIsOutdatedOrWithdrawn) {
    Publish(1, {{"kept", 1}, {"changed", 1}, {"withdrawn", 1}});
    Report(1);
    DownloadBatch();
    Publish(2, {{"kept", 1}, {"changed", 2}});
    // The report alone deletes what the new list changes or no longer names; the new version of
    // "changed" comes only with the batch.
    Report(2);
    EXPECT_THAT(Batch(), ElementsAre("changed", ListName));
    EXPECT_EQ(Local("kept"), "kept 1");
    EXPECT_EQ(Local("changed"), "none");
    EXPECT_EQ(Local("withdrawn"), "none");
    DownloadBatch();
    EXPECT_EQ(Local("changed"), "changed 2");
}

TEST_F(RevisionManagerTest, AnotherServerReplacesWhatItHasInAnOlderVersion) {
    Publish(9, {{"same", 1}, {"table", 9}});
    Report(9);
    DownloadBatch();
    Restart();
    // The revisions are lower than those on the device. "table" goes from 9 to 4 and still counts
    // as outdated, so what matters is that they differ, not which is higher.
    Publish(5, {{"same", 1}, {"table", 4}});
    Report(5);
    EXPECT_THAT(Batch(), ElementsAre("table", ListName));
    DownloadBatch();
    EXPECT_EQ(Local("table"), "table 4");
}

TEST_F(RevisionManagerTest, AListThatComesDuringABatchLeavesTheNextOne) {
    Publish(1, {{"a", 1}, {"b", 1}});
    Report(1);
    EXPECT_TRUE(Download("a"));
    EXPECT_TRUE(Download("b"));
    Publish(2, {{"a", 1}, {"b", 2}});
    Report(2);
    // The completed batch belonged to the first list, but the second is in force by now. Its
    // revision is recorded, yet "b" must stay in the batch, because its new version has not been
    // fetched.
    manager->OnBatchDownloadCompleted();
    EXPECT_THAT(Batch(), ElementsAre("b"));
    DownloadBatch();
    EXPECT_EQ(Local("b"), "b 2");
    EXPECT_THAT(Batch(), ElementsAre());
    EXPECT_EQ(manager->DownloadedItems().at(ListName), 2);
}

TEST_F(RevisionManagerTest, WhatDidNotArriveWholeDoesNotCount) {
    const std::string page = "<html>please log in to this network</html>", old = EncryptAsset("old");
    Publish(1, {{"file", 1}});
    Report(1);
    // An earlier file stands in the way of each failed transfer, to show that broken content never
    // replaces it.
    WriteFileSafely(target / "file.enc", old);
    std::vector<uint32_t> codes;
    // Each download fails twice: the first error makes the count odd and allows another try, the
    // second makes it even and ends it. Four downloads therefore leave eight codes.
    FileDownloader::SetRetryConfirm([&](RequestException error) {
        codes.push_back(error.Code());
        return Done(codes.size() % 2 == 1); // one more try each time
    });

    cutAfter = 20;
    EXPECT_FALSE(Download("file"));
    cutAfter = {};
    // The status says success but the content is a foreign page. Like the broken transfer, this is
    // reported as code 0, while a real error status is passed on.
    answer = [&](const HttpRequest&) { return HttpResponse{.body = page}; };
    EXPECT_FALSE(Download("file"));
    answer = [&](const HttpRequest&) { return HttpResponse{.body = std::string(160, 'x')}; };
    EXPECT_FALSE(Download("file"));
    answer = [&](const HttpRequest&) { return HttpResponse{.status = 503, .body = page}; };
    EXPECT_FALSE(Download("file"));
    EXPECT_THAT(codes, ElementsAre(0, 0, 0, 0, 0, 0, 503, 503));
    EXPECT_EQ(ReadFile(target / "file.enc"), old);
    EXPECT_FALSE(manager->DownloadedItems().contains("file"));

    answer = [](auto&) { return std::nullopt; };
    EXPECT_TRUE(Download("file"));
    EXPECT_EQ(Local("file"), "file 1");
}

TEST_F(RevisionManagerTest, AFileIsTransferredAgainWhenANewerListComesMeanwhile) {
    Publish(1, {{"file", 1}, {"withdrawn", 1}});
    Report(1);
    // Old content arrives after the new list.
    std::atomic<bool> isListHere = false;
    // The filter is called once the second list has been read, so it serves as the signal. The
    // assignment yields true, which lets every file through.
    manager->UpdateFilter([&](const std::string&) { return isListHere = true; });
    answer = [&, old = EncryptAsset("old")](const HttpRequest& request) -> std::optional<HttpResponse> {
        // The list itself must pass, or the replies held back below would wait forever.
        if (request.url == ListName + ".enc" || isListHere)
            return {};
        while (!isListHere)
            std::this_thread::yield();
        return HttpResponse{.body = old};
    };
    auto file = manager->DownloadAsync("file"), withdrawn = manager->DownloadAsync("withdrawn");
    // Both transfers have to be under way before the second list is published; otherwise they
    // might simply start with the new one.
    while (RequestsFor("file.enc") + RequestsFor("withdrawn.enc") < 2)
        std::this_thread::yield();
    Publish(2, {{"file", 2}});
    auto report = manager->UpdateServerRevisionAsync(2);
    // The old content is discarded and the file requested a second time, hence two requests. For
    // "withdrawn" there is nothing left to ask for, so its download fails.
    EXPECT_TRUE(Run(std::move(file)));
    EXPECT_FALSE(Run(std::move(withdrawn)));
    Run(std::move(report));
    EXPECT_EQ(RequestsFor("file.enc"), 2);
    EXPECT_EQ(Local("file"), "file 2");
    EXPECT_EQ(Local("withdrawn"), "none");
    EXPECT_EQ(manager->DownloadedItems().at("file"), 2);
}

TEST_F(RevisionManagerTest, AListThatCouldNotBeFetchedIsFetchedWithTheNextReport) {
    answer = [](const HttpRequest&) { return HttpResponse{.status = 500}; };
    int asked = 0;
    // Two errors are answered with another try and the third with a refusal, after which the
    // report ends without an exception.
    RevisionManager::SetRetryConfirm([&](RequestException) { return Done(++asked < 3); });
    Report(1);
    EXPECT_EQ(asked, 3);
    // A reply that arrives but is no list throws instead of asking for another try. With no list
    // at all, no file can be downloaded.
    answer = [](const HttpRequest&) { return HttpResponse{.body = "no list"}; };
    EXPECT_THROW(Report(1), Error);
    EXPECT_FALSE(Download("file"));

    answer = [](auto&) { return std::nullopt; };
    Publish(1, {{"file", 1}});
    // The same revision as before is fetched now, because the failed attempts did not count as
    // having it.
    Report(1);
    EXPECT_TRUE(Download("file"));
}

TEST_F(RevisionManagerTest, ReportsThatComeTogetherShareOneList) {
    Publish(5, {{"file", 1}});
    std::vector<Task<>> reports;
    // The reports run at the same time; the equal and the older revisions wait for the one list.
    // Only the higher revision 6 causes a second request.
    for (uint32_t revision : {5, 5, 4, 5})
        reports.push_back(manager->UpdateServerRevisionAsync(revision));
    Run(WhenAll(std::move(reports)));
    EXPECT_EQ(RequestsFor(ListName + ".enc"), 1);
    Report(6);
    EXPECT_EQ(RequestsFor(ListName + ".enc"), 2);
}

TEST_F(RevisionManagerTest, TheFilterNarrowsTheBatchFromTheNextReportOn) {
    Publish(1, {{"a", 1}, {"b", 1}});
    manager->UpdateFilter([](const std::string&) { return false; });
    Report(1);
    EXPECT_THAT(Batch(), ElementsAre());
    // A new filter needs no new revision, only another report. It applies to the list's own entry
    // too, which is why that is missing from both batches.
    manager->UpdateFilter([](const std::string& path) { return path == "b"; });
    Report(1);
    EXPECT_THAT(Batch(), ElementsAre("b"));
}

TEST_F(RevisionManagerTest, NoListReachesOutOfTheFolderOfDownloads) {
    // From the folder of downloads this path leads to the file written next to that folder, which
    // must be neither overwritten nor deleted.
    const std::string outside = "plain/../../outside";
    WriteFileSafely(target / ".." / "outside", "mine");
    // Besides the path that climbs out, one is absolute and one has a backslash. They are dropped
    // from the batch, and the rest of the list stays usable.
    Publish(1, {{outside, 1}, {"/plain", 1}, {"plain\\x", 1}, {"good", 1}});
    Report(1);
    EXPECT_THAT(Batch(), ElementsAre("good", ListName));
    EXPECT_FALSE(Download(outside));
    EXPECT_THAT(log, HasSubstr("outside"));

    // The device's own list can name such a path as well, and DeleteFiles is told to delete
    // everything. The outside file must still be there afterwards.
    WriteFileSafely(target / ListName, ToMessagePack(LocalResourceList::Map{{outside, 1}, {ListName, 1}}));
    Restart();
    manager->DeleteFiles([](const std::string&, int) { return true; });
    EXPECT_EQ(ReadFile(target / ".." / "outside"), "mine");
}

TEST_F(RevisionManagerTest, ADamagedListOfThisDeviceCountsAsFarAsItCanBeRead) {
    Publish(1, {{"a", 1}, {"b", 1}, {"c", 1}});
    Report(1);
    for (const char* path : {"a", "b", "c"})
        Download(path);
    const std::string whole = ReadFile(target / ListName);
    // Without its last byte the list loses the revision of its last entry, "c". The list's own
    // entry, "a" and "b" can still be read, which makes three.
    WriteFileSafely(target / ListName, whole.substr(0, whole.size() - 1));
    Restart();
    EXPECT_EQ(manager->DownloadedItems().size(), 3u) << "the last one is missing";
    EXPECT_THAT(log, HasSubstr(ListName + " is damaged"));
    Report(1);
    Download("c");
    Restart();
    EXPECT_EQ(manager->DownloadedItems().size(), 4u);

    // With nothing readable the device counts as new. The files are still on disk, but the batch
    // goes by the record, so the three files and the list are due again.
    for (const char* damaged : {"", "nonsense", "\xc1"}) {
        WriteFileSafely(target / ListName, damaged);
        Restart();
        EXPECT_EQ(manager->DownloadedItems(), (LocalResourceList::Map{{ListName, 0}}));
        Report(1);
        EXPECT_EQ(Batch().size(), 4u);
    }
}

TEST_F(RevisionManagerTest, EveryoneWhoAsksForAFileSharesItsTransfer) {
    Publish(1, {{"file", 1}});
    Report(1);
    std::vector<bool> states;
    auto watch = manager->IsDownloading().Subscribe([&](bool value) { states.push_back(value); });
    // All three start before a frame is run, so they overlap and share one request, and the state
    // changes to true only once.
    std::vector<Task<bool>> downloads;
    for (int i = 0; i < 3; ++i)
        downloads.push_back(manager->DownloadAsync("file"));
    EXPECT_EQ(Run(WhenAll(std::move(downloads))), (std::vector{true, true, true}));
    EXPECT_EQ(RequestsFor("file.enc"), 1);
    EXPECT_EQ(states, (std::vector{false, true, false}));
}

TEST_F(RevisionManagerTest, ClearingDeletesEverythingButTheEngines) {
    Publish(3, {{"Master/A", 1}, {"plain/b", 1}});
    EXPECT_FALSE(manager->IsForceCacheClear(9)) << "nothing is here yet";
    Report(3);
    DownloadBatch();
    WriteFileSafely(target / "EngineShaders" / "x", "x");
    // The device has revision 3, so clearing is called for at 4 but not at 3. Once the flag is
    // set, the answer is false even for 4.
    EXPECT_TRUE(manager->IsForceCacheClear(4));
    EXPECT_FALSE(manager->IsForceCacheClear(3));
    RevisionManager::NeedsForceCacheClear = true;
    EXPECT_FALSE(manager->IsForceCacheClear(4));

    manager->DeleteResourceList();
    // One entry is left in the folder, the engine's own. Since the list has gone too, reporting
    // the same revision 3 below fetches everything anew.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(target), {}), 1);
    EXPECT_EQ(manager->DownloadedItems(), (LocalResourceList::Map{{ListName, 0}}));
    Report(3);
    DownloadBatch();
    EXPECT_EQ(Local("Master/A"), "Master/A 1");
}

TEST_F(RevisionManagerTest, APlainFileThatHasGoneIsNoticedWhenAskedFor) {
    Publish(1, {{"plain/movie", 1}});
    Report(1);
    DownloadBatch();
    EXPECT_FALSE(manager->IsNotExistsDownloadedFileAndUpdateList("plain/movie"));
    std::filesystem::remove(target / "plain/movie");
    // This call finds the file missing and strikes it from the record, so the next one returns
    // false. The download after that transfers the file again instead of taking it as present.
    EXPECT_TRUE(manager->IsNotExistsDownloadedFileAndUpdateList("plain/movie"));
    EXPECT_FALSE(manager->IsNotExistsDownloadedFileAndUpdateList("plain/movie"));
    EXPECT_TRUE(Download("plain/movie"));
    EXPECT_EQ(Local("plain/movie"), "plain/movie 1");
}

} // namespace
