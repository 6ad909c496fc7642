/*
 * Runs the server as a separate process to check what needs a real one: progress that survives
 * SIGKILL, exit codes, one server for a home folder, and visits to another day. ServerProcess
 * starts the program and reads the first line of its output, normally the url that a client then
 * connects to. Tests end a process with a chosen signal and may start another on the same home and
 * port, so that an existing client finds it again.
 */
#include "engine/storage/FileHandle.h"
#include "shared/services/ILiveService.h"
#include "shared/services/ISystemService.h"
#include "tests/localserver/GameTest.h"

#include <csignal>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace Shared;

namespace {

/// The server as a program of its own.
class ServerProcess {
  public:
    explicit ServerProcess(std::vector<std::string> arguments) {
        // The link /proc/self/exe leads to the running test, and the server is expected in the
        // same folder.
        const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "zav-server";
        arguments.insert(arguments.begin(), program);
        std::vector<char*> texts;
        // The pointers lead into the strings of arguments, which must stay unchanged until the
        // process is spawned.
        for (std::string& argument : arguments)
            texts.push_back(argument.data());
        // An argument list for a new process has to end with a null pointer.
        texts.push_back(nullptr);

        int output[2];
        EXPECT_EQ(pipe(output), 0);
        FileHandle reader(output[0]), writer(output[1]);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, writer.Get(), STDOUT_FILENO);
        posix_spawn_file_actions_addclose(&actions, reader.Get());
        EXPECT_EQ(posix_spawn(&_process, program.c_str(), &actions, nullptr, texts.data(), environ), 0);
        posix_spawn_file_actions_destroy(&actions);
        // While the parent holds a writing end, the pipe has no end of file. Without this line, a
        // server that exits without printing would leave the loop below waiting forever.
        writer = {};
        // Blocks until the first line is complete or the process closes its output. In the second
        // case url holds what came before, which is nothing for a bad port.
        for (char c; read(reader.Get(), &c, 1) == 1 && c != '\n';)
            url += c;
    }
    // Two copies would signal and wait for the same process.
    ServerProcess(const ServerProcess&) = delete;
    ServerProcess& operator=(const ServerProcess&) = delete;
    ~ServerProcess() { End(SIGTERM); }

    /// Returns the status that the process ends with.
    int End(int signal) {
        int status = 0;
        if (_process > 0) {
            kill(_process, signal);
            waitpid(_process, &status, 0);
            // Makes a second call do nothing and return 0, so the destructor may follow an
            // explicit End. After waitpid the system may give the same id to another process.
            _process = 0;
        }
        // This is the raw status of waitpid: 0 means a normal exit with code 0, and other codes
        // need WEXITSTATUS.
        return status;
    }

    std::string url;

  private:
    pid_t _process = 0;
};

class ServerProgramTest : public GameTest {
  protected:
    ServerProcess Start(const std::string& port = "0") {
        // Port 0 lets the system choose a free one. Servers started here share one home, so a
        // later one finds the accounts of an earlier one.
        return ServerProcess({"--home", Folders::Home(), "--content", content, "--port", port, "--now", "2030-02-01"});
    }
    /// A connection that failed is not tried again at once.
    void WaitUntilConnected() {
        // Any other status, even an error, shows that a server answers. The loop has no time limit
        // of its own.
        while (StatusOf(ISystemService{client}.PingAsync()) == RpcResponse::Unavailable)
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
};

TEST_F(ServerProgramTest, ASongGoesOnAfterTheServerWasKilled) {
    auto server = Start();
    client = std::make_shared<TestClient>(server.url);
    CreateUser();
    EXPECT_EQ(client->latest.ServerTime.Year(), 2030);
    const LiveStartRequest request{.ChartIds = {Chart}, .VoltageUseCount = 2, .DeckId = 1};
    const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync(request)).PlayIdx;

    // SIGKILL cannot be handled, so the server has no chance to save anything at the end.
    server.End(SIGKILL);
    const LiveFinishRequest finish{.PlayIdx = play, .ScoreData = {.Hp = 1, .Score = 5000}};
    EXPECT_EQ(StatusOf(ILiveService{client}.FinishAsync(finish)), RpcResponse::Unavailable);

    // The client keeps its url, so the next server must listen on the same port. The port is the
    // text after the last colon.
    const std::string port = server.url.substr(server.url.rfind(':') + 1);
    auto next = Start(port);
    WaitUntilConnected();
    // Both calls to finish now carry the same request token, so the second one is a repetition.
    client->fixedToken = "finish";
    // A new account has 100 diamonds, and this play with a count of 2 adds 20. If the repetition
    // below were counted again, it would show more than 120.
    EXPECT_EQ(Run(ILiveService{client}.FinishAsync(finish)).Inventory->Stocks.at(Diamond), 120);
    next.End(SIGKILL);
    auto last = Start(port);
    WaitUntilConnected();
    EXPECT_EQ(Run(ILiveService{client}.FinishAsync(finish)).Inventory->Stocks.at(Diamond), 120) << "not twice";
    UserResponse user = GetUser();
    EXPECT_EQ(user.Stocks().at(Diamond), 120);
    EXPECT_EQ(user.ChartClearInfos.at(Chart)->SoloScore, 5000);
    // A process that died from the signal itself would have a status other than 0, so this proves
    // an orderly end.
    EXPECT_EQ(last.End(SIGTERM), 0);
}

TEST_F(ServerProgramTest, ABadPortIsReported) {
    // One port above 65535, one negative, one missing, and one that starts like a number and must
    // not be read as 80.
    for (const char* port : {"99999", "-1", "", "80x"}) {
        auto server = Start(port);
        EXPECT_EQ(server.url, "") << port;
        EXPECT_EQ(WEXITSTATUS(server.End(SIGTERM)), 1) << port;
    }
}

TEST_F(ServerProgramTest, AHomeHasOneServer) {
    auto first = Start(), second = Start();
    EXPECT_EQ(second.url, first.url);
}

TEST_F(ServerProgramTest, AVisitToAnotherDayGoesOnAndLeavesTheAccountAsItIs) {
    const auto own = Start();
    client = std::make_shared<TestClient>(own.url);
    const std::string token = CreateUser().UserToken;
    const auto account = client;

    std::string folder;
    DateTime end;
    // Two spellings of one moment must lead to the same visit. Each round adds 10 diamonds to the
    // 100 of the account, so 120 in the second shows that the first was kept.
    for (const auto [day, diamonds] : {std::pair("2031-05-01 8:05", 110), std::pair("2031/05/01 08:05:00", 120)}) {
        const auto start = [&](const std::string& home, std::vector<std::string> further) {
            std::vector<std::string> arguments{"--content", content, "--now", day, "--home", home};
            std::ranges::move(further, std::back_inserter(arguments));
            return ServerProcess(arguments);
        };
        // With --visit the program prints a folder instead of a url. The temporary process has
        // ended before the next line runs.
        const std::string visit = start(Folders::Home(), {"--visit"}).url;
        EXPECT_TRUE(folder.empty() || folder == visit) << "the day has one folder";
        folder = visit;

        auto server = start(visit, {});
        client = std::make_shared<TestClient>(server.url);
        Run(ILoginService{client}.LoginAsync({}, token, ""));
        // In the second round end is the last time seen in the first, so a clock that started
        // again at 8:05 would fail here.
        EXPECT_GE(client->latest.ServerTime, std::max(end, DateTime(2031, 5, 1).AddHours(8)));
        const LiveStartRequest request{.ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1};
        const int64_t play = Run(ILiveService{client}.StartSoloLiveAsync(request)).PlayIdx;
        Run(ILiveService{client}.FinishAsync({.PlayIdx = play, .ScoreData = {.Hp = 1, .Score = 5000}}));
        EXPECT_EQ(GetUser().Stocks().at(Diamond), diamonds);
        // Lets the clock move on by a visible amount, and the call after it fetches the new time.
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        GetUser();
        end = client->latest.ServerTime;
        EXPECT_EQ(server.End(SIGTERM), 0);
    }

    // Back to the server that has been running all along, with its own day and its untouched
    // diamonds.
    client = account;
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 100);
    EXPECT_EQ(client->latest.ServerTime.Year(), 2030);
}

} // namespace
