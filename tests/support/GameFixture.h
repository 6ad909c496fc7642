#pragma once
#include "engine/core/DateTime.h"
#include "tests/support/ShellTest.h"

namespace LocalServer {
enum class HubFault;
class Player;
class Server;
} // namespace LocalServer

namespace Shared {
struct UserResponse;
}

namespace Zav {

class ServerFaults;

struct GameSetup {
    enum class Account {
        Veteran, ///< past the tutorial, with grown cards, stocks and records
        New,
        None, ///< not logged in: for tests of the title
    };
    Account account = Account::Veteran;
    const char* event = "bingo"; ///< the account is made, and the test begins, at noon of its third day
    /// The first download is already on the device. Files on demand never are.
    bool hasDownloads = true;
    bool draw = false;
};

/// The whole game: the client and a new local server on the sample content. See docs/testing.md.
///
/// `SetUp` logs in as the title does and opens no screen, so a derived constructor can change rows before the login.
/// The server's clock starts at noon of the third day of an event, whatever day it is.
class GameFixture : public ShellTest {
  protected:
    static constexpr int EveryTime = -1;

    explicit GameFixture(GameSetup setup = {});
    ~GameFixture() override;
    void SetUp() override;

    /// Logs in, with a new account if the device has none, and loads the player.
    void EnterGame();

    // ---- content, for client and server alike

    /// Changes the named columns of the rows that have these keys, and adds the rows that are new. The first columns
    /// are the key: `OverrideRows<MusicMaster>(R"({"Id": 110001, "EndDate": 1}, {"Id": 7, "Name": "New"})")`.
    template <class Row> static void OverrideRows(std::string_view json) { WriteRows(TypeName<Row>(), json, false); }
    /// Replaces the whole table with these rows.
    template <class Row> static void ReplaceTable(std::string_view json) { WriteRows(TypeName<Row>(), json, true); }
    /// The columns of a row whose term never ends.
    static constexpr const char* Always = R"("StartDate": 0, "EndDate": 3155378975999999999)";
    /// Makes the server provide a file of the test's own, or this version of a sample file.
    void AddDownload(const std::string& path, std::string_view content);
    /// The same with a blank picture, for a row that the test adds.
    void AddPicture(const std::string& path);

    // ---- the account

    /// Changes the account on the server, then has the client load it again.
    void EditPlayer(const std::function<void(LocalServer::Player&)>& edit);
    void SetStock(int stockId, int amount);
    void SetVoltage(int amount);
    /// The account as the server has it now. `Player::Data()` is not replaced.
    UserResponse AskServer();

    // ---- the server

    LocalServer::Server& Server() { return *_server; }
    /// Sets the server's clock and the client's.
    void SetTime(DateTime utc);

    // A method is named "ILiveService/FinishAsync", or "FinishAsync" for every service. A failure or answer that the
    // game never runs into fails the test.

    /// `status` is an `ApiStatusCode` or a code of the transport, such as `RpcResponse::Unavailable`.
    template <class Status> void FailCall(std::string method, Status status, int times = EveryTime) {
        AddCallRule(std::move(method), int(status), {}, times);
    }
    /// Answers instead of the server, which does not see the call: `AnswerCall("GetAsync", ToMessagePack(list))`.
    void AnswerCall(std::string method, std::string_view packedResult, int times = EveryTime);
    /// Fails the downloads whose path contains `part`, and deletes those of them that are on the device.
    void FailDownload(std::string part, int times = EveryTime);
    /// Cancels the failures that the three functions above have set up.
    void StopFailing();
    int CountCalls(const std::string& method) const;

    /// Disturbs the player's room at its n-th message from now on, beginning with 1. Neither heartbeats nor scores
    /// count.
    void DisturbRoom(LocalServer::HubFault fault, int message);
    /// The messages that counted since then, in both directions: "SelectMusicAsync", "OnSelectMusic".
    std::vector<std::string> RoomMessages() const;

  private:
    static void WriteRows(std::string_view table, std::string_view json, bool replaceAll);
    void AddCallRule(std::string method, int status, std::string body, int times);

    const GameSetup _setup;
    std::unique_ptr<ServerFaults> _faults;
    std::unique_ptr<LocalServer::Server> _server;
};

} // namespace Zav
