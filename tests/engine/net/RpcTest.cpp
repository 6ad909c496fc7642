/*
 * Tests calls and streams between a channel and a server in the same process: what they carry, how
 * they fail, and how either side ends them. Server handlers run on threads of their own, so what
 * they share with a test is atomic, a latch, or written before the client is told. The client's
 * side goes on while the application runs its frames, which RunUntil does up to a time limit.
 * Relay stands between the two where a connection has to fall silent without being closed.
 */
#include "engine/app/Application.h"
#include "engine/core/Background.h"
#include "engine/net/RpcChannel.h"
#include "engine/net/RpcServer.h"
#include "engine/storage/FileHandle.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <latch>
#include <poll.h>
#include <sys/socket.h>
#include <thread>

using namespace engine;
using namespace std::string_literals;

namespace {

class RpcTest : public testing::Test {
  protected:
    /// Answers with the body, or with the status that the path ends in.
    static RpcResponse Echo(const RpcRequest& request) {
        // Headers whose names begin with "my-" come back as trailers, so one call shows both
        // directions. A path such as "Status/124" makes the call fail with 124, the number after
        // the seven characters of "Status/".
        RpcResponse response{.body = request.body, .headers = {{"path", request.path}}};
        for (const auto& [name, value] : request.headers)
            if (name.starts_with("my-"))
                response.trailers.emplace_back(name, value);
        if (auto slash = request.path.find("Status/"); slash != std::string::npos) {
            response.code = std::stoi(request.path.substr(slash + 7));
            response.detail = "詳細 100%";
        }
        return response;
    }

    template <class F> void RunUntil(F done) {
        // After the loop `done` is asked once more, so it has to stay true and bear being called
        // again. A condition that is not met in ten seconds fails the test instead of blocking it.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done() && std::chrono::steady_clock::now() < end)
            application.RunFrame();
        EXPECT_TRUE(done());
    }

    /// The status that the call fails with, or 0.
    int StatusOf(Task<RpcResponse> task) {
        // A cancellation through a token arrives as its own exception, not as an RpcError, and is
        // told apart as -1.
        int code = 0;
        auto call = Hold([&](Held) -> Task<> {
            try {
                co_await task;
            } catch (const RpcError& error) {
                code = error.Code();
            } catch (const OperationCanceled&) {
                code = -1;
            }
        });
        RunUntil([&] { return call.IsDone(); });
        return code;
    }

    Application application{{.headless = true}};
    std::vector<std::string> log;
};

TEST_F(RpcTest, ACallCarriesBytesAndHeadersBothWays) {
    RpcServer server({.call = Echo});
    RpcChannel channel(server.Address());
    // The suffix s keeps the whole string; without it the text would end at the zero byte in
    // front.
    const std::string bytes = "\0\x01\xff\n"s;
    auto call = Hold([&](Held) -> Task<> {
        RpcResponse response = co_await channel.Call("IUserService/Get", bytes,
                                                     {.headers = {{"my-text", "a b"}, {"my-bytes-bin", bytes}}});
        EXPECT_EQ(response.body, bytes);
        EXPECT_EQ(*FindHeader(response.headers, "path"), "IUserService/Get");
        EXPECT_EQ(*FindHeader(response.trailers, "my-text"), "a b");
        EXPECT_EQ(*FindHeader(response.trailers, "my-bytes-bin"), bytes);
        EXPECT_EQ(FindHeader(response.trailers, "missing"), nullptr);

        response = co_await channel.Call("Large", std::string(10'000'000, 'x'));
        EXPECT_EQ(response.body.size(), 10'000'000u);
    });
    // One frame for each of the two calls. RunUntil would hide it if a call needed more frames
    // than that.
    application.RunFrame();
    application.RunFrame();
    EXPECT_TRUE(call.IsDone()) << "a frame waits for calls";
    // Invalid headers are refused by the expression itself, before anything is awaited: a name
    // with blanks, and a value with a line break.
    EXPECT_THROW(channel.Call("Get", "", {.headers = {{"Name with blanks", "x"}}}).Forget(), Error);
    EXPECT_THROW(channel.Call("Get", "", {.headers = {{"text", "line\nbreak"}}}).Forget(), Error);
}

TEST_F(RpcTest, StatusCodesOfTheGameArriveUnchanged) {
    RpcServer server({.call = Echo});
    RpcChannel channel(server.Address());
    for (int code : {1, 5, 13, 16, 17, 111, 251, 1003})
        EXPECT_EQ(StatusOf(channel.Call("Status/" + std::to_string(code), "")), code);
    auto call = Hold([&](Held) -> Task<> {
        try {
            co_await channel.Call("Status/124", "", {.headers = {{"my-score-bin", "\xff"}}});
        } catch (const RpcError& error) {
            EXPECT_EQ(error.Detail(), "詳細 100%");
            EXPECT_EQ(*FindHeader(error.Response().trailers, "my-score-bin"), "\xff");
            log.push_back("failed");
        }
    });
    RunUntil([&] { return call.IsDone(); });
    // The expectations about the error stand in the catch block, so this makes sure that it was
    // reached.
    EXPECT_EQ(log.size(), 1u);
}

TEST_F(RpcTest, AThousandCallsAtOnce) {
    RpcServer server({.call = Echo});
    RpcChannel channel(server.Address());
    int right = 0;
    std::vector<Task<>> calls;
    for (int i = 0; i < 1000; ++i)
        calls.push_back(Hold([&, i](Held) -> Task<> {
            // `i` is captured by value, as the loop has moved on when the answer comes. The right
            // side of += is evaluated first, so `right` is read after the wait and no count of
            // another call is lost.
            right += (co_await channel.Call("Echo", std::to_string(i))).body == std::to_string(i);
        }));
    auto all = WhenAll(std::move(calls));
    RunUntil([&] { return all.IsDone(); });
    EXPECT_EQ(right, 1000);
}

TEST_F(RpcTest, ACallEndsWhenItIsCanceledOrTakesTooLong) {
    std::atomic<bool> open = false;
    RpcServer server({.call = [&](const RpcRequest& request) {
        while (!open)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return Echo(request);
    }});
    RpcChannel channel(server.Address());
    CancellationSource source;
    // Four ways to end a call whose handler does not answer: by its token, by a token canceled
    // beforehand, which throws at once, by its timeout, and by the end of its channel.
    auto canceled = channel.Call("Slow", "", {.token = source.Token()});
    source.Cancel();
    EXPECT_EQ(StatusOf(std::move(canceled)), -1);
    EXPECT_THROW(channel.Call("Slow", "", {.token = source.Token()}).Forget(), OperationCanceled);
    EXPECT_EQ(StatusOf(channel.Call("Slow", "", {.timeout = 0.02})), RpcResponse::DeadlineExceeded);
    auto left = std::make_optional<RpcChannel>(server.Address());
    auto call = left->Call("Slow", "");
    left.reset();
    EXPECT_EQ(StatusOf(std::move(call)), RpcResponse::Canceled);
    // The server waits for its handlers when it is destroyed, so they have to be let go before
    // this scope ends.
    open = true;
}

TEST_F(RpcTest, AServerThatEndsIsUnavailableUntilItIsBack) {
    std::optional<RpcServer> server;
    // `isCalled` makes sure that the call is in its handler before the server ends, and `isTold`
    // holds it there, so that no answer can overtake the end. The handler may run only once, since
    // a latch must not be counted below zero.
    std::latch isCalled(1), isTold(1);
    auto slow = [&](const RpcRequest& request) {
        isCalled.count_down();
        isTold.wait();
        return Echo(request);
    };
    server.emplace(RpcServer::Handlers{.call = slow});
    const int port = server->Port();
    RpcChannel channel(server->Address());
    auto call = channel.Call("Slow", "");
    isCalled.wait();
    // On a thread of its own, because this one still has to run the frames in which the call
    // fails, and only then releases the handler.
    std::thread end([&] { server.reset(); }); // waits for the handler
    EXPECT_EQ(StatusOf(std::move(call)), RpcResponse::Unavailable);
    isTold.count_down();
    end.join();
    EXPECT_EQ(StatusOf(channel.Call("Echo", "")), RpcResponse::Unavailable);
    // The channel knows only the old address, so the new server has to take the same port. The
    // channel may need some time to connect again, hence the repeated calls.
    server.emplace(RpcServer::Handlers{.call = Echo}, port);
    RunUntil([&] { return StatusOf(channel.Call("Echo", "")) == RpcResponse::Ok; });
}

TEST_F(RpcTest, AStreamDeliversMessagesOneAtATime) {
    RpcServer server({.streams = {{"IHub/Connect", [](const RpcRequest&, std::shared_ptr<RpcServer::Stream> stream) {
                                       stream->onMessage = [stream](const std::string& message) {
                                           for (int i = 0; i < 3; ++i)
                                               stream->Send(message + std::to_string(i));
                                       };
                                   }}}});
    RpcChannel channel(server.Address());
    Completion<> next;
    auto stream = channel.Open("IHub/Connect", [&](std::string message) {
        log.push_back(std::move(message));
        // `next` is replaced before the old one is set. The task may go on as soon as that happens
        // and then has to find a fresh one to wait for, not the one that is already set.
        std::exchange(next, {}).Set();
    });
    auto task = Hold([&](Held) -> Task<> {
        co_await stream->Opened();
        stream->Send("a");
        stream->Send("b");
        for (int i = 0; i < 6; ++i) {
            co_await next;
            log.push_back("-");
        }
    });
    RunUntil([&] { return task.IsDone(); });
    // A message must not be delivered before the task has dealt with the last one, even if several
    // arrive together. Two of them in a row without a "-" between them would show that.
    EXPECT_EQ(log, (std::vector<std::string>{"a0", "-", "a1", "-", "a2", "-", "b0", "-", "b1", "-", "b2", "-"}));
}

TEST_F(RpcTest, EitherSideCanEndAStream) {
    std::shared_ptr<RpcServer::Stream> atServer;
    std::atomic<int> closedAtServer = 0;
    std::optional<RpcServer> server;
    server.emplace(
        RpcServer::Handlers{.streams = {{"Hub", [&](const RpcRequest&, std::shared_ptr<RpcServer::Stream> stream) {
                                             stream->onClosed = [&] { ++closedAtServer; };
                                             // Stored on a thread of the server. The tests below
                                             // use it as soon as the client's stream is open, so
                                             // it has to be there by then.
                                             atServer = std::move(stream);
                                         }}}});
    RpcChannel channel(server->Address());
    auto open = [&] {
        auto stream = channel.Open("Hub", [&](std::string message) { log.push_back(std::move(message)); });
        RunUntil([&] { return stream->Opened().IsSet(); });
        return stream;
    };
    auto codeOf = [&](Completion<RpcResponse> closed) {
        int code = -1;
        auto task = Hold([&](Held) -> Task<> { code = (co_await closed).code; });
        RunUntil([&] { return task.IsDone(); });
        return code;
    };

    auto stream = open();
    atServer->Send("last words");
    atServer->Finish({.code = 202});
    EXPECT_EQ(codeOf(stream->Closed()), 202);
    // The message sent before Finish still arrives, and before Closed is set. Sending on a stream
    // that has ended does nothing on either side; the size of the log further down confirms it.
    EXPECT_EQ(log, std::vector<std::string>{"last words"});
    stream->Send("too late");
    atServer->Send("too late");

    stream = open();
    stream->Cancel();
    EXPECT_EQ(codeOf(stream->Closed()), RpcResponse::Canceled);

    stream = open();
    // Taken beforehand, because the stream is destroyed before its end is awaited. Letting go of
    // it cancels it, and the message just sent is no longer delivered.
    auto closed = stream->Closed();
    atServer->Send("nobody listens");
    stream.reset();
    EXPECT_EQ(codeOf(closed), RpcResponse::Canceled);
    // One report for each of the three streams so far, no matter which side ended it.
    RunUntil([&] { return closedAtServer == 3; });
    EXPECT_EQ(log.size(), 1u);

    stream = open();
    server.reset();
    EXPECT_NE(codeOf(stream->Closed()), 0);
    auto refused = channel.Open("Hub", {});
    EXPECT_EQ(codeOf(refused->Closed()), RpcResponse::Unavailable);
    Hold([&](Held) -> Task<> { EXPECT_THROW(co_await refused->Opened(), RpcError); }).Forget();
}

TEST_F(RpcTest, TheServerSurvivesAnErrorAtTheEndOfAStream) {
    std::atomic<bool> hasFailed = false;
    RpcServer server({.call = Echo, .streams = {{"Hub", [&](const RpcRequest&, const auto& stream) {
                                                     // The exception is thrown on a thread of the server,
                                                     // where it would end the program if the server let
                                                     // it through. The call at the end shows that the
                                                     // server still answers.
                                                     stream->onClosed = [&] {
                                                         hasFailed = true;
                                                         throw Error("the room is gone");
                                                     };
                                                 }}}});
    RpcChannel channel(server.Address());
    auto stream = channel.Open("Hub", {});
    RunUntil([&] { return stream->Opened().IsSet(); });
    stream->Cancel();
    RunUntil([&] { return hasFailed.load(); });
    EXPECT_EQ(StatusOf(channel.Call("Get", "")), 0);
}

/// Passes everything on between one client and a server, until it freezes: both stay connected and hear nothing.
class Relay {
  public:
    // The socket listens before the constructor returns, so a client can connect to `address` at
    // once. Port 0 lets the system choose a free one, which getsockname then tells.
    explicit Relay(int port) {
        sockaddr_in name = {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof name;
        auto* generic = reinterpret_cast<sockaddr*>(&name);
        _listener = FileHandle(socket(AF_INET, SOCK_STREAM, 0));
        bind(_listener.Get(), generic, size);
        listen(_listener.Get(), 1);
        getsockname(_listener.Get(), generic, &size);
        address = "127.0.0.1:" + std::to_string(ntohs(name.sin_port));
        // The same structure now names the real server. The thread gets a copy, as it outlives the
        // constructor.
        name.sin_port = htons(uint16_t(port));
        _thread = std::thread([this, name] {
            FileHandle client(accept(_listener.Get(), nullptr, nullptr)), server(socket(AF_INET, SOCK_STREAM, 0));
            connect(server.Get(), reinterpret_cast<const sockaddr*>(&name), sizeof name);
            pollfd ends[] = {{client.Get(), POLLIN, 0}, {server.Get(), POLLIN, 0}};
            while (!_isOver) {
                poll(ends, 2, 5);
                // While frozen, the loop leaves arriving bytes unread and closes nothing, so
                // neither side learns of it. The poll above returns after 5 ms at the latest,
                // which lets the thread notice the end.
                for (int i = 0; i < 2 && !isFrozen; ++i)
                    if (char bytes[4096]; ends[i].revents & POLLIN)
                        send(ends[1 - i].fd, bytes,
                             size_t(std::max<ssize_t>(0, recv(ends[i].fd, bytes, sizeof bytes, 0))), MSG_NOSIGNAL);
            }
        });
    }
    // The thread uses the members, so it has to end before they go. Its accept waits without a
    // limit, so a client must have connected before this.
    ~Relay() {
        _isOver = true;
        _thread.join();
    }

    std::string address;
    std::atomic<bool> isFrozen = false;

  private:
    FileHandle _listener;
    std::atomic<bool> _isOver = false;
    std::thread _thread;
};

TEST_F(RpcTest, AStreamWhoseServerFallsSilentEnds) {
    RpcServer server({.streams = {{"Hub", [](const RpcRequest&, const std::shared_ptr<RpcServer::Stream>&) {}}}});
    // The stream stays idle for 3.5 times the interval, 0.7 s at first, and has to survive that.
    // If it was closed, the test is repeated with twice the patience: 0.2, 0.4, 0.8, 1.6 and at
    // last 3.2, where a closed stream counts as a failure.
    for (double patience = 0.2;; patience *= 2) { // seconds; a busy machine falls silent, too
        Relay relay(server.Port());
        RpcChannel channel(relay.address, {.keepAlive = patience});
        auto stream = channel.Open("Hub", {});
        RunUntil([&] { return stream->Opened().IsSet(); });
        std::this_thread::sleep_for(std::chrono::duration<double>(3.5 * patience));
        application.RunFrame();
        if (stream->Closed().IsSet() && patience < 3)
            continue;
        EXPECT_FALSE(stream->Closed().IsSet()) << "an idle stream stays open";
        relay.isFrozen = true;
        return RunUntil([&] { return stream->Closed().IsSet(); });
    }
}

TEST_F(RpcTest, TheProgramEndsWhileCallsAreOpen) {
    // A second application beside the one of the fixture, so that the test can end it while the
    // server is still running.
    auto program = std::make_unique<Application>(Options{.headless = true});
    RpcServer server({.call =
                          [](const RpcRequest& request) {
                              std::this_thread::sleep_for(std::chrono::milliseconds(1));
                              return Echo(request);
                          },
                      .streams = {{"Hub", [](const RpcRequest&, std::shared_ptr<RpcServer::Stream> stream) {
                                       stream->Send("hello");
                                   }}}});
    auto channel = std::make_shared<RpcChannel>(server.Address());
    for (int i = 0; i < 100; ++i) {
        // The tasks hold the channel themselves, since nobody waits for them. The short delay in
        // the handler leaves some calls answered and others open when the program ends; the
        // streams stay open, as the server does not finish them.
        Hold([channel](Held) -> Task<> { co_await channel->Call("Echo", ""); }).Forget();
        Hold([channel](Held) -> Task<> {
            auto stream = channel->Open("Hub", [](const std::string&) {});
            co_await stream->Closed();
        }).Forget();
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    program.reset();
}

} // namespace
