/*
 * Tests the streaming connection between client and room over a real RpcServer in the same
 * process. Opening a stream creates a Room, which answers calls by method and can send events,
 * while the fixture's hub sends the calls and its receiver publishes the events. Nothing reaches
 * the client's code unless frames run, so tests wait through Run or RunUntil, and several rely on
 * messages piling up between frames. The cases cover order, replay, refusals and the ways in which
 * a connection ends.
 */
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/api/hubs/HubClient.h"
#include "client/api/hubs/MockMultiLiveHub.h"
#include "client/api/hubs/MultiLiveHubReceiver.h"
#include "client/api/hubs/StreamingLoggingInterceptor.h"
#include "client/api/hubs/SyncPoint.h"
#include "engine/app/Application.h"
#include "engine/net/RpcServer.h"
#include "shared/live/SyncHub.h"
#include "tests/support/LoggedErrors.h"

#include <gmock/gmock.h>

using namespace Zav;
using testing::ElementsAre;

namespace {

/// A room of one player, on the stream that connects them.
class Room {
  public:
    // Thrown by an answer to end the call with this status instead of a result.
    struct Refusal {
        int code;
    };

    explicit Room(std::shared_ptr<RpcServer::Stream> stream) : _stream(std::move(stream)) {
        // The callback keeps `this`, so a Room must stay where it was built; the fixture
        // constructs it in place.
        _stream->onMessage = [this](const std::string& message) { Answer(HubFrame::FromMessage(message)); };
        // Nobody else can join, so a wait for one player is over at once and a wait for more ends
        // with the stream.
        answers.On(&ISyncHub::JoinAsync, [this](const std::string&, int participantCount) {
            if (participantCount == 1)
                Tell(&ISyncHubReceiver::OnSynchronized);
            else
                Close();
        });
    }

    /// Sends an event to the player.
    template <class I, class... Args> void Tell(const Method<void(Args...)> I::* event, const Args&... args) {
        _stream->Send(HubFrame::Event(event, args...).ToMessage());
    }
    void Send(std::string message) { _stream->Send(std::move(message)); }
    void Close() { _stream->Finish(); }

    Answers<> answers;

  private:
    void Answer(HubFrame frame) {
        auto* entry = answers.Find(frame.MethodId);
        if (!entry)
            return; // never answers
        try {
            // The answer goes back in the frame of the call, with its other fields untouched, so
            // that the client can match the two.
            frame.Body = entry->answer(frame.Body);
        } catch (const Refusal& refusal) {
            frame.StatusCode = refusal.code;
        }
        _stream->Send(frame.ToMessage());
    }

    std::shared_ptr<RpcServer::Stream> _stream;
};

class HubTest : public testing::Test {
  protected:
    HubTest() {
        // The connection is made while frames run, and `open` has filled `room` by the time a test
        // starts.
        Run(Hold([&](Held) -> Task<> {
            auto channel = ApiClient::CreateChannel(server.Address(), false);
            hub = co_await HubClient<IMultiLiveHub>::ConnectAsync(
                channel, receiver, {}, [&](auto direction, auto& message) { interceptor(direction, message); });
        }));
    }

    void Run(const Task<>& task) {
        RunUntil([&] { return task.IsDone(); });
    }
    // Runs frames until the condition holds, for at most ten seconds of real time. ASSERT_TRUE
    // leaves only this function, so after a timeout the test is marked as failed but its next
    // lines still run.
    template <class F> void RunUntil(F done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done() && std::chrono::steady_clock::now() < end)
            application.RunFrame();
        ASSERT_TRUE(done());
    }

    /// The status that a call fails with; 0 when it does not.
    template <class T> int StatusOf(Task<T> call) {
        // The call is taken by value and so lives until it has ended. Exceptions other than
        // RpcException are not turned into a status.
        int status = 0;
        Run(Hold([&](Held) -> Task<> {
            try {
                co_await call;
            } catch (const RpcException& error) {
                status = error.StatusCode();
            }
        }));
        return status;
    }

    Application application{{.headless = true}};
    std::optional<Room> room;
    // Each new stream replaces the room, also one for the other hub, so `room` is the latest
    // connection.
    const std::function<void(const RpcRequest&, std::shared_ptr<RpcServer::Stream>)> open =
        [this](const RpcRequest&, std::shared_ptr<RpcServer::Stream> stream) { room.emplace(std::move(stream)); };
    // Declared after `room` and `open`: it copies the handler when it is built, and it is
    // destroyed before the room that its handler fills.
    RpcServer server{{.streams = {{"IMultiLiveHub/Connect", open}, {"ISyncHub/Connect", open}}}};
    std::vector<std::string> log;
    StreamingLoggingInterceptor<IMultiLiveHub, IMultiLiveHubReceiver> interceptor{
        [this](std::string_view text) { log.emplace_back(text); }};
    std::shared_ptr<MultiLiveHubReceiver> receiver = std::make_shared<MultiLiveHubReceiver>();
    std::shared_ptr<HubClient<IMultiLiveHub>> hub;
};

TEST_F(HubTest, BothSidesCallEachOther) {
    room->answers.On(&IMultiLiveHub::JoinPrivateRoomAsync, [&](const std::string& key, std::vector<uint8_t> token) {
        // Sent from within the handler, so the event is on the stream before the answer. The size
        // of the token, 3, comes back as the stamp.
        room->Tell(&IMultiLiveHubReceiver::OnReceiveStamp, int64_t(7), int(token.size()));
        return std::vector{RoomUser{.Id = 7, .Name = key}};
    });
    room->answers.On(&IMultiLiveHub::PingAsync, [] {});
    room->answers.On(&IMultiLiveHub::SendStampAsync, [](int) { throw Room::Refusal{123}; });
    std::vector<std::tuple<int64_t, int>> stamps;
    auto subscription = receiver->OnReceiveStamp().Subscribe([&](const auto& stamp) { stamps.push_back(stamp); });

    Run(Hold([&](Held) -> Task<> {
        // Left open while the next call runs, which shows that calls can overlap and each gets its
        // own answer.
        auto ping = hub->PingAsync();
        auto users = co_await hub->JoinPrivateRoomAsync("open", {1, 2, 3});
        EXPECT_EQ(users.at(0).Name, "open");
        EXPECT_THAT(stamps, ElementsAre(std::tuple(7, 3))) << "it was sent before the answer";
        co_await ping;
    }));
    EXPECT_EQ(StatusOf(hub->SendStampAsync(1)), 123);
    // Bytes are logged by their number. The ping leaves no trace in either direction, and neither
    // does the refusal of the stamp.
    EXPECT_THAT(log,
                ElementsAre(R"([SEND]JoinPrivateRoomAsync: ["open","3 bytes"])", R"([RECEIVE]OnReceiveStamp: [7,3])",
                            testing::StartsWith("[RECEIVE]JoinPrivateRoom"), "[SEND]SendStampAsync: 1"));
    subscription.Dispose();
}

TEST_F(HubTest, TasksThatWaitForAMessageResumeBeforeTheNextOne) {
    std::vector<std::string> order;
    auto events =
        receiver->OnLeave().Subscribe([&](int64_t user) { order.push_back("leaves " + std::to_string(user)); });
    // Each round subscribes anew with First(), so an event delivered before the task has resumed
    // would be missed.
    auto task = Hold([&](Held) -> Task<> {
        for (int i = 0; i < 3; ++i)
            order.push_back("sees " + std::to_string(co_await receiver->OnLeave().First()));
    });
    // All three are sent before a frame runs, so they can arrive together and the client has to
    // keep them apart.
    for (int64_t user = 1; user <= 3; ++user)
        room->Tell(&IMultiLiveHubReceiver::OnLeave, user);
    Run(task);
    EXPECT_THAT(order, ElementsAre("leaves 1", "sees 1", "leaves 2", "sees 2", "leaves 3", "sees 3"));
    events.Dispose();
}

TEST_F(HubTest, ChoicesAreReplayedToNewSubscribersUntilAReset) {
    room->Tell(&IMultiLiveHubReceiver::OnSelectMusic, int64_t(1), 100, false);
    // Marks the end of what was sent: messages keep their order, so once this one is seen the
    // choice of music has arrived too.
    room->Tell(&IMultiLiveHubReceiver::OnAllUserLiveEnded);
    Run(Hold([&](Held) -> Task<> { co_await receiver->OnAllUserLiveEnded().First(); }));
    std::vector<int> musics;
    auto listen = [&] {
        return receiver->OnSelectMusic().Subscribe([&](const auto& choice) { musics.push_back(std::get<1>(choice)); });
    };
    // No frame runs between this and the check, so the 100 must be delivered during the
    // subscription.
    listen();
    EXPECT_THAT(musics, ElementsAre(100));
    receiver->Reset();
    listen();
    // Still a single 100: the second subscriber got nothing after the reset.
    EXPECT_THAT(musics, ElementsAre(100));
}

TEST_F(HubTest, CallsEndWithTheConnection) {
    auto call = hub->PingAsync(); // the room never answers it
    // Taken while the connection is still open; the task must also end when the loss comes later.
    auto end = hub->WaitForDisconnect();
    room->Close();
    EXPECT_EQ(StatusOf(std::move(call)), RpcResponse::Unavailable);
    Run(end);
    // A call made after the loss fails in the same way instead of waiting for an answer.
    EXPECT_EQ(StatusOf(hub->PingAsync()), RpcResponse::Unavailable);
}

TEST_F(HubTest, SilenceEndsTheConnection) {
    HubConnection::StopFrameWaits();
    EXPECT_EQ(StatusOf(hub->SendStampAsync(1)), RpcResponse::Unavailable) << "the room never answers it";
    // The call failed after the clock had passed the longest silence allowed, not right away.
    EXPECT_GT(Time::RealNow(), HubConnection::MostSilence);
}

TEST_F(HubTest, AfterTheJoinTheLossIsReportedOnce) {
    int pings = 0;
    room->answers.On(&IMultiLiveHub::PingAsync, [&] { ++pings; });
    hub->Keep();
    // The test sends no pings itself; after Keep() they come from the hub.
    RunUntil([&] { return pings == 3; });
    room->Close();
    Run(hub->WaitForDisconnect());
    bool isCanceled = false;
    Run(Hold([&](Held) -> Task<> {
        try {
            // Without Keep() such a call fails with Unavailable, as in CallsEndWithTheConnection.
            // Here the loss has already been reported through WaitForDisconnect, so the call is
            // canceled and the caller has no second error to show.
            co_await hub->SendStampAsync(1);
        } catch (const OperationCanceled&) {
            isCanceled = true;
        }
    }));
    EXPECT_TRUE(isCanceled);
}

TEST_F(HubTest, ADamagedMessageEndsTheConnection) {
    ExpectError("a damaged message");
    room->Send("\x93\x01");
    // No call is open that could carry a status, so the end of the connection is what the client
    // notices.
    Run(hub->WaitForDisconnect());
}

TEST_F(HubTest, ReleasingAHubEndsItsCalls) {
    auto call = hub->PingAsync();
    // The task is held by the test and outlives the hub, so it must be ended and not left waiting.
    hub.reset();
    EXPECT_EQ(StatusOf(std::move(call)), RpcResponse::Unavailable);
}

TEST_F(HubTest, NothingComesFromARoomThatThePlayerHasLeft) {
    std::vector<int64_t> seen;
    auto call = hub->PingAsync(); // keeps the connection for a while
    auto events = receiver->OnLeave().Subscribe([&](int64_t user) {
        seen.push_back(user);
        // Releases the hub in the middle of a delivery, with two more events waiting behind this
        // one.
        hub.reset();
    });
    for (int64_t user = 1; user <= 3; ++user)
        room->Tell(&IMultiLiveHubReceiver::OnLeave, user);
    // Sleeping runs no frames, so the three events pile up and the first one is handled while the
    // others are already there.
    usleep(50'000); // all have arrived
    EXPECT_EQ(StatusOf(std::move(call)), RpcResponse::Unavailable);
    EXPECT_THAT(seen, ElementsAre(1));
    events.Dispose();
}

TEST_F(HubTest, AnUnreachableRoomIsAnError) {
    // Nothing is expected to listen on this port, so the failure comes from connecting and not
    // from an answer.
    auto channel = ApiClient::CreateChannel("127.0.0.1:1", false);
    EXPECT_EQ(StatusOf(HubClient<IMultiLiveHub>::ConnectAsync(channel, receiver)), RpcResponse::Unavailable);
}

TEST_F(HubTest, AHubThatTheServerLacksIsAnError) {
    auto channel = ApiClient::CreateChannel(server.Address(), false);
    // Goes below HubClient because the name of the hub can be chosen here; the server has no
    // stream for this one.
    EXPECT_EQ(StatusOf(HubConnection::ConnectAsync(channel, "INoHub", receiver, {}, {})), RpcResponse::Unimplemented);
}

TEST_F(HubTest, TheMockHubReturnsThePlayersOwnEvents) {
    // Replaces the connected hub, so from here on the events come from the mock and not from the
    // room.
    hub = MockMultiLiveHub::Create(7, receiver);
    // These wait before the calls are made, because the events are caused by the calls and could
    // be over by the time someone asks.
    auto stamp = receiver->OnReceiveStamp().First();
    auto info = receiver->OnReceiveLiveInfo().First();
    auto end = receiver->OnAllUserLiveEnded().First();
    Run(Hold([&](Held) -> Task<> {
        EXPECT_THAT(co_await hub->ReJoinPrivateRoomAsync(), testing::IsEmpty());
        co_await hub->SelectMusicAsync(1, false, false);
        co_await hub->SendStampAsync(3);
        EXPECT_EQ(co_await stamp, std::tuple(7, 3));
        co_await hub->SendLiveInfoAsync({.Score = 500});
        EXPECT_EQ(std::get<ScoreData>(co_await info).Score, 500);
        // Sending the score does not end the live; the result does.
        EXPECT_FALSE(end.IsDone());
        co_await hub->SendResultAsync({});
        co_await end;
        co_await hub->WaitForDisconnect();
    }));
}

TEST_F(HubTest, PlayersWaitForEachOther) {
    // The room that serves this is created by the ISyncHub stream. With one player it sends
    // OnSynchronized and the wait ends normally; with two it closes the stream.
    EXPECT_EQ(StatusOf(WaitAsync({.RoomServerUrl = server.Address(), .ParticipantCount = 1})), 0);
    EXPECT_EQ(StatusOf(WaitAsync({.RoomServerUrl = server.Address(), .ParticipantCount = 2})), RpcResponse::Unavailable)
        << "the others will not come";
}

} // namespace
