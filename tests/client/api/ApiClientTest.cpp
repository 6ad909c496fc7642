/*
 * Tests how the client carries calls to the server and what the player gets to see of them. Calls
 * go through the real client to a local GameServer, whose `first` hook sees a request before the
 * answers registered with `answers.On`. The messages that result end up in a Player that replaces
 * the user interface and replies as the test has arranged. Nothing moves unless the application
 * runs frames, which Run does until a task is done. Tests compare the recorded messages, the
 * request paths and the status that the caller receives.
 */
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/api/filters/CommonFilter.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"
#include "shared/services/IExchangeService.h"
#include "shared/services/ILoginService.h"
#include "shared/services/ISystemService.h"
#include "tests/client/api/GameServer.h"
#include "tests/support/LoggedErrors.h"
#include "tools/pack/Release.h"

#include <gmock/gmock.h>

using namespace Zav;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using Zarodor::AssetManagement::MasterLoader;
using Zarodor::AssetManagement::RevisionManager;
using Zarodor::Input::InputBlockController;

namespace {

/// Records the messages that the player would see, and answers them.
struct Player : ApiView {
    // Records changes alone, so telling it the same state twice leaves one entry.
    void ShowConnecting(bool isVisible) override {
        if (isVisible != std::exchange(isConnecting, isVisible))
            seen.push_back(isVisible ? "connecting" : "connected");
    }
    // Keeps the first line of the message: "A\nB" with the button "OK" becomes "A [OK]". A message
    // without a line break is kept whole.
    Task<> ShowMessageAsync(std::string message, std::string button) override {
        return See(message.substr(0, message.find('\n')) + " [" + button + "]");
    }
    Task<> ShowMaintenanceAsync(std::string notice) override { return See("maintenance: " + notice); }
    // Agrees once at most: the exchange resets the flag, so a second question is declined unless
    // the test sets it again.
    Task<bool> AskToRetryAsync(std::string message) override {
        co_await See("retry? " + message.substr(0, message.find('\n')));
        co_return std::exchange(triesAgain, false);
    }
    // Runs while the call that brought the news is still open. The ping must get through all the
    // same, or both would wait for each other.
    Task<> DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) override {
        co_await ApiClient::Create<ISystemService>().PingAsync(); // as a screen does
        co_await ApiView::DownloadAsync(std::move(files));
    }
    void ReturnToTitle() override { seen.push_back("title"); }
    void GoToSugorokuMapSelect() override { seen.push_back("map select"); }

    // Notes the message, waits until input is free, and then runs `meanwhile`. If input stays
    // blocked, the task never ends and Run reports it. The action is taken out of its field before
    // it runs, so messages that it causes itself do not start it again; the local copy keeps it
    // alive until it has finished.
    Task<> See(std::string what) {
        seen.push_back(std::move(what));
        co_await Until([] { return !InputBlockController::IsBlocking(); }); // it must be possible to press the button
        if (const auto action = std::exchange(meanwhile, {}))
            co_await action();
    }

    std::vector<std::string> seen;
    // The last state given to ShowConnecting, needed to tell a change from a repetition.
    bool isConnecting = false;
    bool triesAgain = false;
    std::function<Task<>()> meanwhile; ///< happens while the next message is shown
};

class ApiClientTest : public testing::Test {
  protected:
    // The view is set before the client connects, so messages during the connection would be
    // recorded too. The paths are cleared afterwards, which leaves tests to count just their own
    // calls.
    ApiClientTest() {
        ApiView::SetCurrent(player);
        Run(ApiClient::InitializeAsync(server.Url()));
        server.paths.clear();
    }
    // Checks after every test that no call or screen has left the input blocked.
    ~ApiClientTest() override {
        EXPECT_FALSE(InputBlockController::IsBlocking());
        ApiView::SetCurrent(nullptr);
    }

    // Gives up after 1000 frames, so a call that hangs fails the test and does not stop the run.
    // It looks at whether the task is done and does not await it, so errors of the task are not
    // thrown here; use StatusOf or a try block for those. The assertion leaves this function, not
    // the test that called it.
    void Run(const Task<>& task, int frames = 1000) {
        for (int i = 0; i < frames && !task.IsDone(); ++i)
            application.RunFrame();
        ASSERT_TRUE(task.IsDone());
    }

    // Negative, so that it cannot be mistaken for 0 or for one of the status codes in these tests.
    static constexpr int HasLeft = -1;

    /// The status that a call fails with; 0 when it does not, and `HasLeft` when it led the player to another screen.
    template <class T> int StatusOf(Task<T> call) {
        int status = 0;
        Run(Hold([&](Held) -> Task<> {
            try {
                co_await call;
            } catch (const RpcException& error) {
                status = error.StatusCode();
            } catch (const OperationCanceled&) {
                status = HasLeft;
            }
        }));
        return status;
    }

    // Members are destroyed in reverse order, so the server goes first and the application last.
    Application application{{.headless = true}};
    std::shared_ptr<Player> player = std::make_shared<Player>();
    GameServer server;
};

TEST_F(ApiClientTest, CallsCarryTheSessionAndResponsesCarryUpdates) {
    std::vector<std::string> sessions, tokens;
    // Returning nothing passes the request on to the registered answers; returning a response
    // would replace them. A missing token is noted as an empty string.
    server.first = [&](GameServer::Call& call) {
        sessions.push_back(call.base.Session);
        auto* token = FindHeader(call.request.headers, RequestTokenHeader);
        tokens.push_back(token ? *token : "");
        return std::nullopt;
    };
    server.answers.On(&IExchangeService::ExchangeAsync, [](GameServer::Call& call, int item, int count) {
        call.answer = {.ServerTime = DateTime(2030, 1, 1), .Session = "second", .Stocks = {{7, 70}}};
        // The caller reads this trailer as "score", without the ending "-bin" and already
        // decrypted. For item 5 and count 3 it holds 15.
        call.response.trailers = {{"score-bin", MakeCallCipher().Encrypt(ToMessagePack(item * count))}};
        Inventory inventory;
        inventory.Stocks[item] = count;
        return inventory;
    });
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call& call) { call.answer.Session = "first"; });
    std::vector<ResponseBase> news;
    // Gets the common part of the responses. It must have run before the caller goes on, since the
    // test reads the new stock and the server's time right after its call returns.
    auto subscription = ApiClient::OnResponse().Subscribe([&](const ResponseBase& base) { news.push_back(base); });

    EXPECT_EQ(server.device.DeviceModel, ApiClient::DeviceRequest().DeviceModel);
    Run(Hold([&](Held) -> Task<> {
        co_await ApiClient::Create<ISystemService>().PingAsync();
        auto trailers = std::make_shared<RpcHeaders>();
        Inventory inventory = co_await ApiClient::Create<IExchangeService>(trailers).ExchangeAsync(5, 3);
        EXPECT_EQ(inventory.Stocks[5], 3);
        EXPECT_EQ(CommonFilter::TryParseInt(*trailers, "score"), 15);
        EXPECT_EQ(CommonFilter::TryParseInt(*trailers, "other"), std::nullopt);
        EXPECT_EQ(news.back().Stocks[7], 70);
        EXPECT_EQ(DateTimeHelper::Now().Year(), 2030);
        co_await ApiClient::Create<IExchangeService>().ExchangeAsync(5, 3);
    }));
    // The subscription refers to a local list and must not outlive it.
    subscription.Dispose();
    // A request carries the session of the response before it. The first has none, the ping hands
    // out "first", and the purchase hands out "second".
    EXPECT_THAT(sessions, ElementsAre("", "first", "second"));
    EXPECT_THAT(tokens[0], IsEmpty()) << "a ping may happen twice";
    EXPECT_EQ(tokens[1].size(), 16u);
    // Two equal purchases must differ in their tokens, or the server could take the second for a
    // repetition of the first.
    EXPECT_NE(tokens[1], tokens[2]);
    EXPECT_THAT(player->seen, IsEmpty());
}

TEST_F(ApiClientTest, CallsRunOneAtATimeAndBlockInput) {
    // Atomic, because the server may handle requests on other threads. The handler expects the old
    // value 0, so a second call that overlaps would see 1.
    std::atomic<int> open = 0;
    server.answers.On(&IExchangeService::ExchangeAsync, [&](GameServer::Call&, int, int) {
        EXPECT_EQ(open++, 0);
        // Keeps the call open long enough for an overlap to show.
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        --open;
        return Inventory();
    });
    server.answers.On(&ISystemService::SendActionLogAsync, [](GameServer::Call&, ActionLogType, int64_t) {});

    auto log = ApiClient::Create<ISystemService>().SendActionLogAsync(ActionLogType::Information, 1);
    EXPECT_FALSE(InputBlockController::IsBlocking()) << "a quiet call";
    std::vector<Task<Inventory>> purchases;
    for (int i = 0; i < 3; ++i)
        purchases.push_back(ApiClient::Create<IExchangeService>().ExchangeAsync(i, 1));
    EXPECT_TRUE(InputBlockController::IsBlocking()) << "also while it waits for another";
    auto all = WhenAll(std::move(purchases));
    // Checked before every frame, so even a short gap between two purchases would be noticed.
    while (!all.IsDone()) {
        EXPECT_TRUE(InputBlockController::IsBlocking());
        application.RunFrame();
    }
    EXPECT_FALSE(InputBlockController::IsBlocking());
    EXPECT_TRUE(log.IsDone());
    // One log entry and three purchases.
    EXPECT_EQ(server.paths.size(), 4u);
}

TEST_F(ApiClientTest, ALostCallIsRepeatedWithItsToken) {
    server.answers.On(&IExchangeService::ExchangeAsync, [&](GameServer::Call&, int, int) { return Inventory(); });
    // For both statuses the client cannot know whether the server did the work, so it has to ask
    // again.
    for (const int status : {RpcResponse::Unavailable, RpcResponse::Internal}) {
        std::set<std::string> tokens;
        int bought = 0;
        // Plays a server that buys on the first sight of a token and then loses the answer. The
        // repeated request has a known token and goes on to the normal answer. A fresh token would
        // raise `bought` to 2.
        server.first = [&](GameServer::Call& call) -> std::optional<RpcResponse> {
            if (!tokens.insert(*FindHeader(call.request.headers, RequestTokenHeader)).second)
                return std::nullopt;
            ++bought;
            return RpcResponse{.code = status}; // the answer got lost
        };
        server.paths.clear();
        EXPECT_EQ(StatusOf(ApiClient::Create<IExchangeService>().ExchangeAsync(1, 1)), 0);
        EXPECT_EQ(bought, 1);
        EXPECT_EQ(server.paths.size(), 2u);
    }
    // One repetition happens silently; the player is not bothered.
    EXPECT_THAT(player->seen, IsEmpty());
}

TEST_F(ApiClientTest, ARefusalCarriesUpdatesToo) {
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call& call) {
        // Set before the throw, because the common part is sent with a refusal as well. The client
        // must take the time from it although the call fails.
        call.answer.ServerTime = DateTime(2030, 1, 1);
        throw GameServer::Refusal{int(ApiStatusCode::TermsNotValid)};
    });
    EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().PingAsync()), int(ApiStatusCode::TermsNotValid));
    EXPECT_EQ(DateTimeHelper::Now().Year(), 2030);
}

TEST_F(ApiClientTest, ThePlayerDecidesWhetherToRetryWhenTheServerIsDown) {
    // The client tries three times before it asks. Five failures use up the first round and two
    // tries of the second, and the sixth request succeeds, so the player is asked once.
    int failures = 5;
    server.first = [&](GameServer::Call&) {
        return --failures >= 0 ? std::optional(RpcResponse{.code = RpcResponse::Unavailable}) : std::nullopt;
    };
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call&) {});
    player->triesAgain = true;
    EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().PingAsync()), 0);
    EXPECT_THAT(player->seen, ElementsAre("connecting", "connected", "retry? The server cannot be reached.",
                                          "connecting", "connected"));

    player->seen.clear();
    // Exactly one round fails now. The player declines, as `triesAgain` was used up above, and is
    // led to the title. The call that failed and the one waiting behind it are both canceled, yet
    // a call made afterwards works.
    failures = 3;
    auto ping = ApiClient::Create<ISystemService>().PingAsync();
    auto next = ApiClient::Create<ISystemService>().PingAsync();
    Run(Hold([&](Held) -> Task<> {
        EXPECT_THROW(co_await ping, OperationCanceled) << "nothing goes on above the title";
        EXPECT_THROW(co_await next, OperationCanceled) << "its screen is gone";
    }));
    EXPECT_THAT(player->seen, ElementsAre("connecting", "connected", "retry? The server cannot be reached.", "title"));
    EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().PingAsync()), 0);
}

TEST_F(ApiClientTest, AWaitingCallDoesNotBlockTheQuestionWhetherToRetry) {
    bool isDown = true;
    server.first = [&](GameServer::Call&) -> std::optional<RpcResponse> {
        if (isDown)
            return RpcResponse{.code = RpcResponse::Unavailable};
        return std::nullopt;
    };
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call&) {});
    // Lives outside the action, because the second call is still waiting when the action ends.
    std::optional<Task<>> second;
    player->triesAgain = true;
    // Starts a second call while the question is open. It has to wait behind the first one and
    // would normally block input, but then the player could not answer and neither call would ever
    // finish.
    player->meanwhile = [&] {
        return Hold([&](Held) -> Task<> {
            second = ApiClient::Create<ISystemService>().PingAsync();
            co_await NextFrame();
            EXPECT_FALSE(InputBlockController::IsBlocking()) << "the popup's button must stay usable";
            isDown = false;
        });
    };
    Run(ApiClient::Create<ISystemService>().PingAsync());
    // The waiting call must also complete once the first has been retried.
    Run(*second);
}

TEST_F(ApiClientTest, AScreenThatBeginsToLoadDoesNotBlockTheQuestionWhetherToRetry) {
    bool isDown = true;
    server.first = [&](GameServer::Call&) {
        return isDown ? std::optional(RpcResponse{.code = RpcResponse::Unavailable}) : std::nullopt;
    };
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call&) {});
    // Held by the test and not by the action, so the block is still in force when the question has
    // been answered. It is released at the end of the test, before the fixture checks that nothing
    // is blocked.
    InputBlockController::Handle loading;
    player->triesAgain = true;
    player->meanwhile = [&] {
        return Hold([&](Held) -> Task<> {
            // The question has to suspend blocks that begin after it was opened too, and must give
            // them back when it closes, which the last check confirms.
            loading = InputBlockController::BlockWithUsing(); // it waits for the same call
            co_await NextFrame();
            co_await NextFrame();
            EXPECT_FALSE(InputBlockController::IsBlocking()) << "nobody could answer";
            isDown = false;
        });
    };
    Run(ApiClient::Create<ISystemService>().PingAsync());
    EXPECT_TRUE(InputBlockController::IsBlocking()) << "it goes on";
}

TEST_F(ApiClientTest, ThePlayerAlsoSeesThatAnEarlierCallTakesLong) {
    // Fails every action log request and lets the others through.
    server.first = [](GameServer::Call& call) -> std::optional<RpcResponse> {
        if (call.request.path.ends_with("SendActionLogAsync"))
            return RpcResponse{.code = RpcResponse::Unavailable};
        return std::nullopt;
    };
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call&) {});
    auto quiet = ApiClient::Create<ISystemService>().SendActionLogAsync(ActionLogType::Information, 1);
    // The ping itself never fails; it waits behind the quiet call, whose repeated tries make the
    // connection sign appear. The quiet call brings no question even then and simply ends with its
    // status.
    Run(ApiClient::Create<ISystemService>().PingAsync());
    EXPECT_THAT(player->seen, ElementsAre("connecting", "connected"));
    EXPECT_EQ(StatusOf(std::move(quiet)), RpcResponse::Unavailable);
}

TEST_F(ApiClientTest, EachStatusCodeShowsItsOwnPopup) {
    // A status and the messages that an ordinary call shows for it, in order. An empty list means
    // that the caller alone learns of the refusal.
    struct Case {
        int code;
        std::vector<std::string> seen;
    };
    const std::string error = "An error has occurred.";
    const Case cases[] = {
        {RpcResponse::Unauthenticated, {"This device is no longer logged in. [Return to Title Screen]", "title"}},
        {RpcResponse::Unimplemented, {error + " [OK]"}},
        {RpcResponse::DeadlineExceeded, {"retry? The server cannot be reached.", "title"}},
        {8, {"retry? " + error, "title"}},
        {106, {"maintenance: until noon", "title"}},
        {108, {"This function is not available at the moment. [OK]"}},
        {109, {"Please update the game to its newest version. [OK]"}},
        {111, {}},
        {124, {}},
        {251, {"This map is no longer available. [OK]", "map select"}},
        {402, {}},
        {1003, {}},
    };
    // Both handlers read this variable when they are called, so the loop changes their answer by
    // setting it.
    int code = 0;
    server.answers.On(&ISystemService::PingAsync,
                      [&](GameServer::Call&) { throw GameServer::Refusal{code, "until noon"}; });
    server.answers.On(&ISystemService::SendActionLogAsync, [&](GameServer::Call&, ActionLogType, int64_t) {
        throw GameServer::Refusal{code, "until noon"};
    });
    // Tries a status twice: a quiet call passes it to its caller without a popup, whereas an
    // ordinary call shows the messages. Questions are declined here, because `triesAgain` is never
    // set, and therefore end at the title.
    for (const auto& [status, seen] : cases) {
        code = status;
        player->seen.clear();
        EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().SendActionLogAsync({}, 0)), status);
        EXPECT_THAT(player->seen, IsEmpty()) << "a quiet call";
        // When the messages end on another screen, the caller is canceled and does not see the
        // status.
        const bool leaves = !seen.empty() && (seen.back() == "title" || seen.back() == "map select");
        EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().PingAsync()), leaves ? HasLeft : status);
        EXPECT_EQ(player->seen, seen) << status;
    }
}

TEST_F(ApiClientTest, DamagedResponsesAreErrors) {
    ExpectError("gave a damaged answer");
    ExpectError("the common part of a response is damaged");
    // A correct answer for this method. One of the damaged ones is cut from it, and it is sent
    // whole at the end.
    const std::string good = MakeCallCipher().Encrypt(ToMessagePack(std::string("https://example.org")));
    // Encrypted correctly further down, so it is the content that must be refused, not the cipher.
    const std::string deep = std::string(100'000, '\x91') + "\xc0";
    const std::string bodies[] = {
        "",                                                // nothing
        "no cipher",                                       // shorter than it can be
        good.substr(0, good.size() - 3),                   // cut off
        MakeCallCipher().Encrypt(""),                      // empty
        MakeCallCipher().Encrypt(ToMessagePack(5)),        // another type
        MakeCallCipher().Encrypt("\xdb\xff\xff\xff\xffx"), // a length that is not there
        MakeCallCipher().Encrypt(deep),
    };
    std::string body;
    // Refers to `body`, so assigning a new text is enough to change the answer.
    server.first = [&](GameServer::Call&) { return RpcResponse{.body = body}; };
    for (const std::string& answer : bodies) {
        body = answer;
        player->seen.clear();
        // A damaged answer ends in the question whether to retry; declining it leads away from the
        // screen.
        EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().GetRedirectUrlAsync("help")), HasLeft);
        EXPECT_THAT(player->seen, testing::Contains("retry? An error has occurred."));
    }
    // Now the result is intact and just the header with the common part is damaged. That is
    // logged, but the call succeeds.
    server.first = [&](GameServer::Call&) { return RpcResponse{.body = good, .headers = {{BaseHeader, "damaged"}}}; };
    EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().GetRedirectUrlAsync("help")), 0)
        << "what was asked for has arrived";
}

TEST_F(ApiClientTest, ATooLargeResponseIsRefused) {
    // 65 << 20 is 68,157,440 bytes.
    server.first = [](GameServer::Call&) { return RpcResponse{.body = std::string(65 << 20, 'x')}; };
    EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().PingAsync()), HasLeft);
    // Differs from a lost answer, which is requested again without asking.
    EXPECT_EQ(server.paths.size(), 1u) << "it would be as large again";
}

TEST_F(ApiClientTest, LogsAndMessagesContainNoSecrets) {
    std::string log;
    Log::SetListener([&](LogLevel, std::string_view line) { log += line; });
    // Sends the decrypted request back as the detail of the refusal, so the password-like word is
    // in the response as well as in the request.
    server.first = [](GameServer::Call& call) -> std::optional<RpcResponse> {
        const std::string asked = MakeCallCipher().Decrypt(call.request.body);
        if (call.request.path == "ILoginService/DeleteUserAsync")
            return RpcResponse{.code = int(ApiStatusCode::TemporaryUnavailable), .detail = asked};
        return RpcResponse{.code = 111, .detail = asked};
    };
    // Returns the text of the exception. The detail may contain the word, since the code that
    // catches it can read it there; what() must not, since it ends up in logs.
    auto textOf = [&]<class T>(Task<T> call) {
        std::string text;
        Run(Hold([&](Held) -> Task<> {
            try {
                co_await call;
            } catch (const RpcException& error) {
                EXPECT_THAT(error.Detail(), HasSubstr("sesame"));
                text = error.what();
            }
        }));
        return text;
    };
    EXPECT_EQ(textOf(ApiClient::Create<ILoginService>().LoginAsync({}, "sesame", "")),
              "ILoginService/LoginAsync: status 111 (LoginTokenNotFound)");
    EXPECT_EQ(textOf(ApiClient::Create<ILoginService>().DeleteUserAsync("sesame")),
              "ILoginService/DeleteUserAsync: status 108 (TemporaryUnavailable)");
    // Nobody awaits this call, so its failure takes the path for unhandled errors, which must not
    // reveal the word either.
    ApiClient::Create<ILoginService>().LoginAsync({}, "sesame", "").Forget();
    application.RunFrame();
    application.RunFrame();
    // Proves first that something was logged, as the next check would also pass on an empty log.
    EXPECT_THAT(log, HasSubstr("LoginAsync"));
    EXPECT_THAT(log, Not(HasSubstr("sesame")));
    // The listener writes to a local string and has to be removed before that is gone.
    Log::SetListener({});
}

TEST_F(ApiClientTest, AnUnhandledRefusalShowsOnePopup) {
    // Receives the errors of tasks that nobody awaits, which is how the forgotten pings below
    // reach the player.
    Scheduler::SetUnobservedErrorHandler(&ApiClient::ShowUnhandled);
    server.answers.On(&ISystemService::PingAsync, [](GameServer::Call&) { throw GameServer::Refusal{202}; });
    // Makes a call that is refused and lets the error escape. With `isShown` it first announces a
    // popup of its own, and the general message must then stay away.
    auto ping = [&](bool isShown) {
        Hold([isShown](Held) -> Task<> {
            try {
                co_await ApiClient::Create<ISystemService>().PingAsync();
            } catch (const RpcException&) {
                if (isShown)
                    Zarodor::Popup::PopupObserver::Instance().ShowPopupObserver().Publish(nullptr);
                throw;
            }
        }).Forget();
    };
    ping(true);
    for (int i = 0; i < 10; ++i)
        application.RunFrame();
    EXPECT_THAT(player->seen, IsEmpty());
    // Two failures at nearly the same time must share one popup.
    ping(false);
    ping(false);
    for (int i = 0; i < 10; ++i)
        application.RunFrame();
    EXPECT_THAT(player->seen, ElementsAre("The entered text is outside the character limit. [OK]"));

    // A link that the player follows ends the wait for the popup.
    player->meanwhile = []() -> Task<> { throw OperationCanceled(); };
    // The first round is canceled while its popup is shown. The second finds `meanwhile` empty and
    // must show its popup again, which fails if the canceled wait still counts as an open one.
    for (int i = 0; i < 2; ++i) {
        player->seen.clear();
        ping(false);
        for (int frame = 0; frame < 10; ++frame)
            application.RunFrame();
        EXPECT_EQ(player->seen.size(), 1u);
    }
}

/// The server publishes a file that is large enough to be announced.
class NewFilesTest : public ApiClientTest {
  protected:
    // Publishes the file first, then connects again so that the client learns the address of the
    // files. The new revision is set last: the connection does not see it yet, and the first call
    // of a test brings the news.
    NewFilesTest() {
        const auto source = Folders::Home() / "source";
        WriteFileSafely(source / "song.bin", std::string(2 << 20, 'x'));
        Packing::Release release(published);
        release.Add("song.bin", Packing::CopyOf(source / "song.bin"));
        Packing::Problems problems;
        revision = release.Publish(problems);
        server.resourceUrl = files.Url();
        server.answers.On(&ISystemService::PingAsync, [](GameServer::Call&) {});
        server.answers.On(&ISystemService::SendActionLogAsync, [](GameServer::Call&, ActionLogType, int64_t) {});
        Run(ApiClient::InitializeAsync(server.Url()));
        RevisionManager::Instance().UpdateFilter();
        server.news.ResourceRevision = revision;
    }

    // Declared before `files`, which is initialized from it.
    std::filesystem::path published = Folders::Home() / "published";
    HttpServer files{published / "files"};
    uint32_t revision;
};

TEST_F(NewFilesTest, AreDownloadedBeforeACallCompletes) {
    int reloads = 0;
    const Disposing listening = MasterLoader::OnClearCacheAll([&] { ++reloads; });
    // A quiet call may happen in the middle of a song, so it neither asks nor downloads, although
    // its response carries the new revision.
    Run(ApiClient::Create<ISystemService>().SendActionLogAsync({}, 0));
    EXPECT_THAT(player->seen, IsEmpty()) << "somebody plays";
    EXPECT_EQ(reloads, 0);
    {
        // The question must be answerable despite this block, or the ping would never end.
        const auto load = InputBlockController::BlockWithUsing(); // a screen makes the call while it loads
        Run(ApiClient::Create<ISystemService>().PingAsync());
    }
    EXPECT_EQ(reloads, 1) << "the tables may be among them";
    EXPECT_THAT(player->seen, ElementsAre("New data will be downloaded. [OK]"));
    EXPECT_TRUE(exists(Folders::PersistentData() / "song.bin.enc"));
    // The revision is up to date by now, so no second message appears.
    Run(ApiClient::Create<ISystemService>().PingAsync());
    EXPECT_EQ(player->seen.size(), 1u);

    player->seen.clear();
    // Demands a cleared cache from the next call on. That call is canceled and the player returns
    // to the title.
    server.news.ForceCacheClearRevision = revision + 1;
    Run(Hold([&](Held) -> Task<> {
        EXPECT_THROW(co_await ApiClient::Create<ISystemService>().PingAsync(), OperationCanceled);
    }));
    EXPECT_THAT(player->seen, ElementsAre("Performing cache clearing necessary  [OK]", "title"));
    // The flag is static and would reach later tests, so it is reset while it is checked.
    EXPECT_TRUE(std::exchange(RevisionManager::NeedsForceCacheClear, false));
}

TEST_F(NewFilesTest, DoNotFailACallWhenTheirListIsDamaged) {
    ExpectError("the server's file list cannot be used");
    // Overwrites everything published, the list included. The download becomes impossible, but the
    // ping that noticed the new revision still succeeds.
    for (const auto& file : std::filesystem::recursive_directory_iterator(published / "files"))
        if (file.is_regular_file())
            WriteFileSafely(file.path(), "damaged");
    EXPECT_EQ(StatusOf(ApiClient::Create<ISystemService>().PingAsync()), 0);
}

TEST_F(NewFilesTest, AreLeftToTheNextConnectionWhenOneBeginsMeanwhile) {
    // Connects anew while the announcement is open. The old call is then canceled, and its
    // download must not begin.
    player->meanwhile = [this] { return ApiClient::InitializeAsync(server.Url()); };
    Run(Hold([&](Held) -> Task<> {
        EXPECT_THROW(co_await ApiClient::Create<ISystemService>().PingAsync(), OperationCanceled);
    }));
    EXPECT_THAT(player->seen, ElementsAre("New data will be downloaded. [OK]"));
    EXPECT_FALSE(exists(Folders::PersistentData() / "song.bin.enc"));
}

// A space serves as the sign of a real sentence, as opposed to an empty text or a bare name. The
// number 9999 has to get the general error message.
TEST(StatusCodeMessageHelperTest, EveryRefusalIsASentence) {
    for (const ApiStatusCode status : ValuesOf<ApiStatusCode>())
        EXPECT_THAT(StatusCodeMessageHelper::GetMessage(int(status)), HasSubstr(" ")) << ToText(status);
    EXPECT_THAT(StatusCodeMessageHelper::GetMessage(9999), HasSubstr("error"));
}

} // namespace
