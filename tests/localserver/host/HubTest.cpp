/*
 * Tests the server's streaming hubs with a small chat hub that is defined here. A call travels as
 * a HubFrame over an RpcStream to a handler of the Chat feature, which changes the player and
 * tells the room. Answers and messages from the room come back on the same stream, and the fixture
 * sorts them by whether they carry a message id. Tests wait by running frames of the application
 * until the expected answer or message is there.
 */
#include "localserver/host/Hub.h"

#include "localserver/game/Feature.h"
#include "tests/localserver/ServerTest.h"

#include <gmock/gmock.h>

using namespace LocalServer;
using testing::ElementsAre;

namespace {

struct IChatHub : Interface {
    static constexpr std::string_view Name = "IChatHub";

    METHOD(SayAsync, int(std::string text))
    METHOD(PingAsync, void())
};

struct IChatHubReceiver : Interface {
    static constexpr std::string_view Name = "IChatHubReceiver";

    METHOD(OnSaid, void(int64_t userId, std::string text))
};

// The profile is changed and the room is told before the check at the end. A text of "nonsense" is
// therefore refused after both steps, and ARefusedCallChangesAndTellsNothing needs this order to
// show that both are taken back.
int Say(Guest& guest, const std::string& text) {
    guest.GetPlayer().data.Profile->Comment = text;
    guest.TellAll(&IChatHubReceiver::OnSaid, guest.userId, text);
    Require(text != "nonsense");
    return int(text.size());
}

FEATURE(Chat) {
    feature.AnswerGuest(&IChatHub::SayAsync, Say);
    feature.AnswerGuest(&IChatHub::PingAsync, [](Guest&) {});
    feature.OnGuestLeft<IChatHub>(
        [](Guest& guest) { guest.TellAll(&IChatHubReceiver::OnSaid, guest.userId, std::string("Bye")); });
}

/// Two players in one room.
class HubTest : public ServerTest {
  protected:
    /// A stream, and what has arrived on it.
    struct Line {
        std::shared_ptr<RpcStream> stream;
        // The texts from OnSaid in order of arrival, without the id of the speaker.
        std::vector<std::string> heard;
        // Answers by the message id of their call, so a test must not reuse an id on the same
        // line.
        std::map<int, HubFrame> answers;
    };

    // The interceptor is set before Start, which launches the server with these options. The two
    // new accounts get the ids 1 and 2, on which Open and the interceptor rely.
    HubTest() {
        // Disturbs messages of player 1 alone, and just those whose name equals faulty, such as
        // "IChatHub/SayAsync". The other player's stream stays whole for comparison.
        options.interceptHub = [this](int64_t userId, const std::string& message) {
            if (userId != 1 || message != faulty)
                return HubFault::None;
            ++disturbed;
            return fault;
        };
        Start();
        client = Connect();
        CreateUser();
        client = Connect();
        CreateUser();
        Open(one, 1);
        Open(two, 2);
    }

    void Open(Line& line, int64_t userId) {
        std::string token;
        // Both lines take a ticket for the same room name, which is what lets the players hear
        // each other.
        server->EditPlayer(userId, [&](Player& player) {
            const auto bytes = GiveRoomTicket(player, "a room").Token;
            token.assign(bytes.begin(), bytes.end());
        });
        line.stream = Open(token, [&line](const std::string& message) {
            // A frame with a message id answers a call. One without an id is a message from the
            // room, and its body holds the speaker's id and the text.
            const HubFrame frame = HubFrame::FromMessage(message);
            if (frame.MessageId)
                line.answers[*frame.MessageId] = frame;
            else
                line.heard.push_back(std::get<1>(UnpackArguments<std::tuple<int64_t, std::string>>(frame.Body)));
        });
        Run(line.stream->Opened().Wait({}));
    }
    std::shared_ptr<RpcStream> Open(const std::string& token, std::function<void(std::string)> onMessage) {
        return channel.Open("IChatHub/Connect", std::move(onMessage), {.headers = {{RoomTokenHeader, token}}});
    }

    void Send(Line& line, int id, int32_t method, std::string body = PackArguments()) {
        line.stream->Send(HubFrame{.MessageId = id, .MethodId = method, .Body = std::move(body)}.ToMessage());
    }
    void Say(Line& line, int id, const std::string& text) {
        Send(line, id, MethodInfo{"", "SayAsync"}.Id(), PackArguments(text));
    }
    // Gives up after ten seconds. ASSERT_TRUE then leaves this function alone, so the calling test
    // goes on with the failure recorded.
    template <class F> void RunUntil(F done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done() && std::chrono::steady_clock::now() < end)
            application.RunFrame();
        ASSERT_TRUE(done());
    }
    /// Waits for the answer to a call, and returns its status.
    int StatusOf(Line& line, int id) {
        RunUntil([&] { return line.answers.contains(id); });
        // An answer without a status code counts as 0, which the tests read as success.
        return line.answers[id].StatusCode.value_or(0);
    }

    std::string faulty;
    HubFault fault = HubFault::None;
    std::atomic<int> disturbed = 0;
    // Member initialisers run before the constructor's body, so this takes the port that options
    // holds before Start is called there.
    RpcChannel channel{"127.0.0.1:" + std::to_string(options.port)};
    Line one, two;
};

TEST_F(HubTest, PlayersOfARoomHearEachOther) {
    Say(one, 1, "Hello");
    EXPECT_EQ(StatusOf(one, 1), 0);
    // No further waiting here: the speaker's own message must come before the answer on the same
    // stream.
    EXPECT_THAT(one.heard, ElementsAre("Hello")) << "before the answer";
    // The second player has a stream of its own, which may lag behind the first.
    RunUntil([&] { return !two.heard.empty(); });
    EXPECT_THAT(two.heard, ElementsAre("Hello"));
    server->EditPlayer(1, [](Player& player) { EXPECT_EQ(player.data.Profile->Comment, "Hello"); });
}

TEST_F(HubTest, ARefusedCallChangesAndTellsNothing) {
    Say(one, 1, "nonsense");
    EXPECT_EQ(StatusOf(one, 1), int(ApiStatusCode::ConditionNotSatisfied));
    // An unknown method id fails this one call and leaves the stream open.
    Send(one, 2, 12345);
    EXPECT_EQ(StatusOf(one, 2), RpcResponse::Unimplemented);
    // Messages come before the answer on a stream, so anything told by the refused call would have
    // arrived by now.
    EXPECT_TRUE(one.heard.empty());
    server->EditPlayer(1, [](Player& player) { EXPECT_EQ(player.data.Profile->Comment, ""); });
    // Bytes that are no frame have no message id to answer, so the whole stream ends with an
    // error.
    one.stream->Send("damaged");
    EXPECT_EQ(Run(one.stream->Closed().Wait({})).code, RpcResponse::InvalidArgument);
}

TEST_F(HubTest, TheOthersLearnThatAPlayerHasLeft) {
    one.stream->Cancel();
    RunUntil([&] { return !two.heard.empty(); });
    EXPECT_THAT(two.heard, ElementsAre("Bye"));
}

TEST_F(HubTest, AStreamWithoutATicketIsRefused) {
    // The refusal shows in the status with which the stream closes, so the test waits for Closed
    // and not for Opened.
    EXPECT_EQ(Run(Open("guessed", [](const std::string&) {})->Closed().Wait({})).code, RpcResponse::Unauthenticated);
}

TEST_F(HubTest, TheClockKeepsUpWithFastHeartbeats) {
    const DateTime before = server->GetClock().Now();
    // Thirty heartbeats sent at once have to move the server's clock by more than 28 seconds,
    // although hardly any real time passes.
    for (int i = 0; i < 30; ++i)
        Send(one, i, MethodInfo{"", "PingAsync"}.Id());
    EXPECT_EQ(StatusOf(one, 29), 0);
    EXPECT_GT((server->GetClock().Now() - before).TotalSeconds(), 28);
}

TEST_F(HubTest, ATestCanDisturbAStream) {
    faulty = "IChatHubReceiver/OnSaid";
    fault = HubFault::Refuse;
    Say(one, 1, "A");
    EXPECT_EQ(StatusOf(one, 1), 0);
    EXPECT_THAT(one.heard, ElementsAre("A")) << "nobody can refuse to hear";
    one.heard.clear();
    faulty = "IChatHub/SayAsync";
    Say(one, 2, "B");
    // The refused "B" never reaches the room, which the list heard by the second player confirms
    // below.
    EXPECT_NE(StatusOf(one, 2), 0);
    fault = HubFault::Freeze;
    // A frozen call gets no answer to wait for, so the counter shows when the server has met it.
    disturbed = 0;
    Say(one, 3, "C");
    RunUntil([&] { return disturbed > 0; }); // two streams keep no common order
    Say(two, 1, "D");
    EXPECT_EQ(StatusOf(two, 1), 0);
    EXPECT_THAT(two.heard, ElementsAre("A", "D"));
    // "D" went to the whole room, but the frozen stream delivers nothing more.
    EXPECT_TRUE(one.heard.empty());
    fault = HubFault::Cut;
    faulty = "IChatHub/SayAsync";
    // The frozen stream is of no further use, so player 1 gets a new one before the cut is tried.
    Open(one, 1);
    Say(one, 4, "E");
    EXPECT_EQ(Run(one.stream->Closed().Wait({})).code, RpcResponse::Unavailable);
}

} // namespace
