/*
 * Runs downloads and requests against a server in the same process, including broken connections,
 * cancellation, timeouts and a lack of file descriptors. The fixture serves the folder `source`
 * and downloads into `target`, and two hooks let a test answer requests itself or cut a transfer
 * off. Finish drives the application's frames until a task is done and hands back its exception,
 * so a null result means success. The hooks run on the server's threads: what they refer to must
 * outlive the server, which is why some tests end it themselves.
 */
#include "engine/app/Application.h"
#include "engine/net/Downloader.h"
#include "engine/net/HttpClient.h"
#include "engine/net/HttpServer.h"
#include "engine/net/LocalAddress.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <latch>
#include <poll.h>
#include <sys/resource.h>
#include <thread>

using namespace engine;

namespace {

class HttpTest : public testing::Test {
  protected:
    void SetUp() override {
        source = Folders::TemporaryCache();
        target = Folders::PersistentData();
        Serve();
    }

    void Serve() {
        server.reset(); // a new one has no connections
        // The hooks look up `answer` and `cutAfter` at the time of the request, so a test can
        // replace them without starting another server.
        server.emplace(source, HttpServer::Hooks{
                                   .answer = [this](const HttpRequest& request) { return answer(request); },
                                   .cutAfter = [this](const std::string&) { return cutAfter; },
                               });
    }

    /// Runs the task to its end, and returns the exception that it threw.
    std::exception_ptr Finish(Task<> task) {
        std::exception_ptr error;
        // The wrapper turns the exception into a value, so the loop below only has to wait for
        // IsDone. The task goes on while frames run, which is why waiting without RunFrame would
        // not do.
        auto caught = Hold([&](Held) -> Task<> {
            try {
                co_await task;
            } catch (...) {
                error = std::current_exception();
            }
        });
        while (!caught.IsDone())
            application.RunFrame();
        return error;
    }

    // Needs an actual error, as rethrow_exception must not be given a null pointer. An exception
    // other than HttpError passes through and fails the test. The status is 0 where no complete
    // response came, for example after a refused connection.
    int StatusOf(const std::exception_ptr& error) {
        try {
            std::rethrow_exception(error);
        } catch (const HttpError& e) {
            return e.Status();
        }
    }

    std::exception_ptr Download(const std::string& name, CancellationToken token = {}) {
        return Finish(Downloader::Download(server->Url() + name, target / name, {}, token));
    }

    Application application{{.headless = true}};
    std::filesystem::path source, target;
    std::function<std::optional<HttpResponse>(const HttpRequest&)> answer = [](auto&) { return std::nullopt; };
    std::optional<uint64_t> cutAfter;
    // The last member, and so destroyed first, while the hooks that its threads call still exist.
    std::optional<HttpServer> server;
};

// The bytes depend on nothing but the size, so the expected content can be made again instead of
// being kept. Another size gives other bytes from the beginning, not a longer or shorter piece of
// the same. The upper eight bits are taken because the lowest ones of such a generator repeat
// quickly.
std::string Noise(size_t size) {
    std::string bytes(size, '\0');
    uint32_t state = uint32_t(size);
    for (char& c : bytes)
        c = char((state = state * 1664525 + 1013904223) >> 24);
    return bytes;
}

TEST(LocalAddressTest, OnlyThisMachineIsLocal) {
    for (const char* address :
         {"localhost", "localhost:80", "127.0.0.1:5000", "http://127.1.2.3/x", "https://u:p@localhost/", "[::1]:80"})
        EXPECT_TRUE(IsLocalAddress(address)) << address;
    // Names that merely begin like a local address do not count, nor does a "localhost" that is
    // the user's name before the @ or part of the path.
    for (const char* address : {"", "localhost.example.com", "127.example.com", "127.0.0.1.example.com:80",
                                "http://localhost@example.com", "example.com/http://localhost", "192.168.0.1"})
        EXPECT_FALSE(IsLocalAddress(address)) << address;
}

TEST_F(HttpTest, FilesArriveWhole) {
    struct File {
        std::string name, address;
        size_t size;
    };
    // The address is the escaped form of the name, with hexadecimal digits in both cases, and a
    // query is not part of the file's name.
    const std::vector<File> files = {{"empty", "empty", 0},
                                     {"small", "small?query", 1},
                                     {"folder/a 100% 曲.bin", "folder/a%20100%25%20%e6%9b%B2.bin", 20'000},
                                     {"large", "large", 5'000'000}};
    std::vector<Task<>> downloads;
    std::vector<float> progress;
    for (const File& file : files) {
        WriteFileSafely(source / file.name, Noise(file.size));
        downloads.push_back(Downloader::Download(server->Url() + file.address, target / file.name,
                                                 [&](float value) { progress.push_back(value); }));
    }
    EXPECT_FALSE(Finish(WhenAll(std::move(downloads))));
    for (const File& file : files)
        EXPECT_TRUE(ReadFile(target / file.name) == Noise(file.size)) << file.name;
    // One report for each file, and its value is 1, also for the empty one.
    EXPECT_EQ(progress, std::vector<float>(4, 1));
    // Four files and the directory "folder" make five; a leftover partial file would be a sixth.
    EXPECT_EQ(std::distance(std::filesystem::recursive_directory_iterator(target), {}), 5) << "nothing else is left";
}

TEST_F(HttpTest, AnInterruptedDownloadNeverReplacesAFileAndResumes) {
    const std::string old = "old", whole = Noise(5'000'000);
    WriteFileSafely(target / "file", old);
    WriteFileSafely(source / "file", whole);
    cutAfter = 3'000'000;
    Serve();
    EXPECT_EQ(StatusOf(Download("file")), 0);
    EXPECT_EQ(ReadFile(target / "file"), old);

    size_t sent = 0;
    cutAfter = {};
    answer = [&](const HttpRequest& request) -> std::optional<HttpResponse> {
        // The header reads "bytes=3000000-". The six characters before the number are skipped and
        // stoul stops at the dash, which leaves 5,000,000 - 3,000,000 bytes to send. Without a
        // Range header `at` throws.
        sent = whole.size() - std::stoul(request.headers.at("Range").substr(6));
        return {};
    };
    EXPECT_FALSE(Download("file"));
    EXPECT_TRUE(ReadFile(target / "file") == whole);
    EXPECT_EQ(sent, 2'000'000u);
}

TEST_F(HttpTest, DownloadsOfTheSameFileDoNotDisturbEachOther) {
    WriteFileSafely(source / "file", Noise(5'000'000));
    std::vector<Task<>> downloads;
    for (int i = 0; i < 3; ++i)
        downloads.push_back(Downloader::Download(server->Url() + "file", target / "file"));
    EXPECT_FALSE(Finish(WhenAll(std::move(downloads))));
    EXPECT_TRUE(ReadFile(target / "file") == Noise(5'000'000));
}

TEST_F(HttpTest, TheBeginningOfAnotherVersionIsNotContinued) {
    WriteFileSafely(source / "file", Noise(5'000'000));
    cutAfter = 3'000'000;
    EXPECT_TRUE(Download("file"));
    // The new version is longer than the 3,000,000 bytes already there, so continuing would be
    // possible and would give a mixture of both. The comparison below would notice that.
    WriteFileSafely(source / "file", Noise(4'000'000));
    cutAfter = {};
    EXPECT_FALSE(Download("file"));
    EXPECT_TRUE(ReadFile(target / "file") == Noise(4'000'000));
}

TEST_F(HttpTest, ErrorsNameTheStatusAndLeaveNoFile) {
    struct Case {
        std::string url;
        int status;
    };
    // Lies beside the served folder, not in it. The address with the escaped dots leads there, and
    // the server has to answer 404.
    WriteFileSafely(source / ".." / "secret", "secret");
    const std::string server = this->server->Url();
    for (const Case& c :
         {Case{server + "missing", 404}, Case{server + "%2e%2e/secret", 404}, Case{server + "teapot", 418},
          Case{"http://127.0.0.1:1/refused", 0}, Case{"file:///etc/passwd", 0}, Case{"nonsense", 0}}) {
        answer = [](const HttpRequest& request) {
            return request.url == "teapot" ? std::optional(HttpResponse{.status = 418, .body = "short and stout"})
                                           : std::nullopt;
        };
        auto error = Finish(Downloader::Download(c.url, target / "file"));
        EXPECT_EQ(StatusOf(error), c.status) << c.url;
        EXPECT_NE(Describe(error).find(c.url), std::string::npos) << Describe(error);
    }
    EXPECT_TRUE(std::filesystem::is_empty(target));
}

// Send leaves the judgement of the status to the caller, whereas a download turns 404 or 418 into
// an HttpError. The names of headers are found in any case on both sides.
TEST_F(HttpTest, APostReturnsItsResponseWhateverTheStatus) {
    answer = [](const HttpRequest& request) {
        return HttpResponse{.status = 503,
                            .headers = {{"X-Hash", request.headers.at("x-hash")}},
                            .body = request.method + " " + request.url + " " + std::to_string(request.body.size())};
    };
    const std::string body = Noise(3'000'000);
    HttpResponse response;
    auto post = Hold([&](Held) -> Task<> {
        response = co_await HttpClient::Send({.url = server->Url() + "api/login",
                                              .method = "POST",
                                              .headers = {{"X-Hash", "abc="}},
                                              .body = body,
                                              .timeout = 5});
    });
    EXPECT_FALSE(Finish(std::move(post)));
    EXPECT_EQ(response.status, 503);
    EXPECT_EQ(response.Header("x-HASH"), "abc=");
    EXPECT_EQ(response.body, "POST api/login 3000000");
}

TEST_F(HttpTest, AnAnswerWithoutABodyIsSentAtOnce) {
    WriteFileSafely(source / "empty", "");
    using Clock = std::chrono::steady_clock;
    bool isFast = false;
    // One quick attempt out of 50 is enough: a busy machine delays some of them, but a client that
    // waits for a body would be slow in all.
    for (int i = 0; i < 50 && !isFast; ++i) { // the machine may be busy
        const auto start = Clock::now();
        EXPECT_FALSE(Download("empty"));
        isFast = Clock::now() - start < std::chrono::milliseconds(150);
    }
    EXPECT_TRUE(isFast);
}

TEST_F(HttpTest, AnAnswerThatTakesTooLongIsAnError) {
    std::latch isOver(1);
    answer = [&](const HttpRequest&) {
        isOver.wait();
        return HttpResponse{};
    };
    auto call = Hold([&](Held) -> Task<> { co_await HttpClient::Send({.url = server->Url(), .timeout = 0.05}); });
    EXPECT_EQ(StatusOf(Finish(std::move(call))), 0);
    // The waiting handler has to be released before the server ends, and the server has to end
    // before the latch goes out of scope.
    isOver.count_down();
    server.reset(); // its threads use `isOver`
}

TEST_F(HttpTest, CancellationEndsWhatRunsAndWhatWaits) {
    std::atomic<bool> open = false;
    answer = [&](const HttpRequest&) {
        while (!open)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return std::nullopt;
    };
    CancellationSource source;
    std::vector<Task<>> downloads;
    // More downloads than run at the same time, so that the cancellation meets running and waiting
    // ones. The handler holds back its answers until `open` is set, so none of them can finish
    // before.
    for (int i = 0; i < 40; ++i)
        downloads.push_back(
            Downloader::Download(server->Url() + "file", target / std::to_string(i), {}, source.Token()));
    source.Cancel();
    EXPECT_THROW(std::rethrow_exception(Finish(WhenAll(std::move(downloads)))), OperationCanceled);
    EXPECT_THROW(std::rethrow_exception(Download("file", source.Token())), OperationCanceled);
    open = true;
    server.reset(); // its threads ask for `open`
}

TEST_F(HttpTest, TheServerAcceptsAgainAfterItsDescriptorsRanOut) {
    const sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(uint16_t(server->Port())), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const FileHandle clients[] = {FileHandle(socket(AF_INET, SOCK_STREAM, 0)),
                                  FileHandle(socket(AF_INET, SOCK_STREAM, 0))};
    rlimit limit{};
    getrlimit(RLIMIT_NOFILE, &limit);
    // Only the soft limit becomes 0. The hard one stays as it is, since the limit could not be
    // raised again otherwise. The clients' sockets exist already, because none could be made from
    // here on.
    const rlimit none{0, limit.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    for (const FileHandle& client : clients) // a waiting accept has reserved the descriptor for the first
        EXPECT_EQ(connect(client.Get(), reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    // Connecting succeeds without an accept, as the system completes it for a listening socket.
    // The pause gives the server time to fail at accepting the second client, whose request must
    // still be answered once the limit is back.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    setrlimit(RLIMIT_NOFILE, &limit);

    const std::string_view request = "GET /missing HTTP/1.1\r\n\r\n";
    send(clients[1].Get(), request.data(), request.size(), MSG_NOSIGNAL);
    pollfd answered{clients[1].Get(), POLLIN};
    EXPECT_EQ(poll(&answered, 1, 10'000), 1);
}

TEST_F(HttpTest, WithoutLibcurlARequestFailsAndTheProgramGoesOn) {
    const auto request = [this] {
        const rlimit none{0, 0}; // so that no library can be opened
        setrlimit(RLIMIT_NOFILE, &none);
        // The second request shows that a failed attempt to load the library leaves nothing behind
        // that would break the next one. The limit need not be restored, as this process ends
        // here.
        for (int i = 0; i < 2; ++i)
            if (StatusOf(Download("file")) != 0)
                _exit(1);
        HttpClient::Shutdown();
        _exit(0);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // a new process, which has not loaded it yet
    EXPECT_EXIT(request(), testing::ExitedWithCode(0), "");
}

TEST_F(HttpTest, TheProgramEndsWhileFilesArrive) {
    WriteFileSafely(source / "file", Noise(5'000'000));
    answer = [&](const HttpRequest&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return std::nullopt;
    };
    // Nobody waits for these tasks, and there is nothing to compare. The test passes if the server
    // and the application can be taken down while some downloads run and others have not begun.
    for (int i = 0; i < 100; ++i)
        Downloader::Download(server->Url() + "file", target / std::to_string(i)).Forget();
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
}

} // namespace
