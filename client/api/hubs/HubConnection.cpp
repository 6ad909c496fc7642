#include "client/api/hubs/HubConnection.h"

#include "client/api/hubs/HubClient.h"
#include "engine/core/Log.h"
#include "engine/device/ApplicationEvents.h"

namespace Zav {
namespace {

/// The calls that frames on the test clock wait for.
struct FrameWaits {
    std::mutex mutex;
    std::map<int, std::unique_ptr<Background::Pending>> calls;
    int last = 0;
    bool areStopped = false;

    int Add(const std::string& name) {
        const std::lock_guard lock(mutex);
        if (!areStopped)
            calls[++last] = std::make_unique<Background::Pending>(name);
        return last;
    }
    void Remove(int id) {
        const std::lock_guard lock(mutex);
        calls.erase(id);
    }
    void Stop(bool areStoppedNow) {
        const std::lock_guard lock(mutex);
        areStopped = areStoppedNow;
        if (areStopped)
            calls.clear();
    }
} frameWaits;

} // namespace

void SendToRoom(Task<> call) {
    Hold([call = std::move(call)](Held) mutable -> Task<> {
        try {
            co_await call;
        } catch (const RpcException& refusal) {
            Log::Info(std::string("a room has refused a call: ") + refusal.what());
        }
    }).Forget();
}

void HubConnection::StopFrameWaits() { frameWaits.Stop(true); }

Task<std::shared_ptr<HubConnection>> HubConnection::ConnectAsync(std::shared_ptr<RpcChannel> channel, std::string hub,
                                                                 std::shared_ptr<HubReceiver> receiver,
                                                                 std::vector<uint8_t> token, Listener listener) {
    frameWaits.Stop(false);
    // The program may end during a call, and what the waits refer to is gone before them.
    ApplicationEvents::Quitting().Subscribe(StopFrameWaits);
    auto connection = std::make_shared<HubConnection>();
    std::weak_ptr<HubConnection> weak = connection;
    connection->_channel = channel;
    connection->_receiver = std::move(receiver);
    connection->_listener = std::move(listener);
    const std::string path = hub + "/Connect";
    RpcCallOptions options;
    if (!token.empty())
        options.headers = {{RoomTokenHeader, {token.begin(), token.end()}}};
    connection->_stream = channel->Open(
        path,
        [weak](const std::string& message) {
            if (auto connection = weak.lock())
                connection->Receive(message);
        },
        std::move(options));
    WatchSilenceAsync(weak).Forget();
    try {
        co_await connection->_stream->Opened();
    } catch (const RpcError& error) {
        throw HubException(path, error.Response());
    }
    Hold([weak, closed = connection->_stream->Closed()](Held) -> Task<> {
        co_await closed;
        if (auto connection = weak.lock())
            connection->EndCalls();
    }).Forget();
    co_return connection;
}

Task<> HubConnection::WatchSilenceAsync(std::weak_ptr<HubConnection> connection) {
    // What has arrived while the game was loading is delivered before this is tested.
    co_await Until([connection] {
        const auto open = connection.lock();
        return !open || !open->IsOpen() || open->IsSilent();
    });
    if (const auto open = connection.lock())
        open->Disconnect();
}

bool HubConnection::IsSilent() const {
    const double limit = Time::RealNow() - MostSilence;
    return _stream->Opened().IsSet() ? !_calls.empty() && _calls.begin()->second.sentAt < limit : _openedAt < limit;
}

Task<> HubConnection::CallAsync(MethodInfo method, std::string arguments,
                                std::function<void(std::string_view answer)> read) {
    HubFrame answer{.StatusCode = RpcResponse::Unavailable, .Detail = "the connection has ended"};
    if (IsOpen()) {
        const int32_t id = ++_lastMessageId;
        const std::string message =
            HubFrame{.MessageId = id, .MethodId = method.Id(), .Body = std::move(arguments)}.ToMessage();
        if (_listener)
            _listener("SEND", message);
        auto call = _calls[id].answer;
        const int wait = frameWaits.Add(method.Path());
        _stream->Send(message);
        answer = co_await call;
        frameWaits.Remove(wait);
    }
    if (answer.StatusCode && _isKept && !IsOpen())
        throw OperationCanceled();
    if (answer.StatusCode)
        throw HubException(method.Path(), {.code = *answer.StatusCode, .detail = std::move(answer.Detail)});
    read(answer.Body);
}

void HubConnection::Receive(const std::string& message) {
    if (_listener)
        _listener("RECEIVE", message);
    try {
        HubFrame frame = HubFrame::FromMessage(message);
        if (!frame.MessageId) {
            if (!_hasLeft)
                _receiver->Receive(frame);
        } else if (auto call = _calls.extract(*frame.MessageId)) {
            call.mapped().answer.Set(std::move(frame));
        }
    } catch (const WireError& error) {
        // Disconnect, because a caller may be waiting for this message forever.
        Log::Error(std::string("a room server sent a damaged message: ") + error.what());
        Disconnect();
    }
}

void HubConnection::EndCalls() {
    for (auto& [id, call] : std::exchange(_calls, {}))
        call.answer.Set(HubFrame{.StatusCode = RpcResponse::Unavailable, .Detail = "the connection has ended"});
}

void HubConnection::Disconnect() {
    _hasLeft = true;
    _stream->Cancel();
}

Task<> HubConnection::WaitForDisconnect() { co_await _stream->Closed(); }

} // namespace Zav
