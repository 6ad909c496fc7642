/*
 * Plays one song through the real client and a local server in the same process, and takes the
 * server away in the middle. The fixture connects the two, and its player answers the client's
 * question about retrying by starting the server again. Login, master data, the start of the song
 * and its result must follow in this order, since each needs what the one before has left on the
 * client or the server.
 */
#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/data/player/Player.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "localserver/host/Server.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/GameTest.h"

using namespace Zav;
using Zarodor::AssetManagement::RevisionManager;

namespace {

/// The client and the server of the game, with everything between them.
class GameSessionTest : public GameTest {
  protected:
    /// A player who restarts the server when it is down, and reads the messages.
    struct Player : ApiView {
        explicit Player(GameSessionTest& test) : test(test) {}
        // Runs when a call cannot reach the server. The retry succeeds because the server is up
        // again before this returns true.
        Task<bool> AskToRetryAsync(std::string) override {
            if (!test.server)
                test.StartServer();
            std::this_thread::sleep_for(std::chrono::milliseconds(50)); // people are slow
            hasRetried = true;
            co_return true;
        }
        Task<> ShowMessageAsync(std::string message, std::string) override {
            // Keeps the first line of a message; without a line break, find gives npos and the
            // whole text is kept.
            seen.push_back(message.substr(0, message.find('\n')));
            return Done();
        }
        void ReturnToTitle() override { seen.push_back("title"); }

        GameSessionTest& test;
        bool hasRetried = false;
        std::vector<std::string> seen;
    };

    GameSessionTest() {
        // The view is set before the first call, so that even a failure to connect has somebody to
        // ask.
        ApiView::SetCurrent(player);
        StartServer();
        Run(ApiClient::InitializeAsync(server->Url()));
    }
    ~GameSessionTest() override { ApiView::SetCurrent(nullptr); }

    void StartServer() {
        server.emplace(options);
        // Remembers the port of the first start, so that a restarted server is found at the
        // address the client already has.
        options.port = server->Port();
    }

    // The home folder outlives the server object, which lets a new server continue with the old
    // one's data.
    LocalServer::Server::Options options{.home = Folders::Home() / "server", .content = content, .skipsTutorial = true};
    std::optional<LocalServer::Server> server;
    std::shared_ptr<Player> player = std::make_shared<Player>(*this);
};

TEST_F(GameSessionTest, ASongCanBePlayedAlthoughTheServerRestarts) {
    Run(ApiClient::Create<ILoginService>().CreateUserAndLoginAsync(ApiClient::DeviceRequest(), ""));
    const auto table = Folders::PersistentData() / "Master" / "CardMaster.msgpack.enc";
    EXPECT_FALSE(exists(table)) << "before the login nobody knows what is needed";
    RevisionManager::Instance().UpdateFilter();
    auto user = Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync());
    EXPECT_EQ(user.Stocks().at(Diamond), 100);
    EXPECT_TRUE(exists(table));
    EXPECT_TRUE(RevisionManager::Instance().NeedsUpdateBatchFiles().empty());

    Run(Zav::Player::InitializeAsync({}));
    EXPECT_EQ(Zav::Player::GetDiamondNum(), 100);

    auto live = ApiClient::Create<ILiveService>();
    auto started = Run(live.StartSoloLiveAsync({.ChartIds = {Chart}, .VoltageUseCount = 3, .DeckId = 1}));
    // The song has started but its result is not sent yet, so FinishAsync meets no server and has
    // to go through the player's retry.
    server.reset();
    OrderedMap<int, int> changed;
    auto subscription = ApiClient::OnResponse().Subscribe([&](const ResponseBase& base) { changed = base.Stocks; });
    auto result = Run(live.FinishAsync({.PlayIdx = started.PlayIdx, .ScoreData = {.Hp = 100, .Score = 90'000}}));
    subscription.Dispose();
    EXPECT_TRUE(player->hasRetried);
    EXPECT_EQ(result.Rewards.at(0).Num, 30);
    // The response carries the new total of the changed stock, not the difference: 100 diamonds
    // and a reward of 30 make 130.
    EXPECT_EQ(changed, (OrderedMap<int, int>{{Diamond, 130}}));
    EXPECT_EQ(Zav::Player::GetDiamondNum(), 130);
}

} // namespace
