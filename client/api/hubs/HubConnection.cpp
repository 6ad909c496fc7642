#include "client/api/hubs/HubConnection.h"

#include "client/api/RpcException.h"
#include "engine/core/Log.h"

namespace Zav {

Task<std::shared_ptr<HubConnection>> HubConnection::ConnectAsync(std::shared_ptr<RpcChannel> channel, std::string hub,
                                                                 std::shared_ptr<HubReceiver> receiver,
                                                                 Listener listener) {
    auto connection = std::make_shared<HubConnection>();
    std::weak_ptr<HubConnection> weak = connection;
    connection->_channel = channel;
    connection->_receiver = std::move(receiver);
    connection->_listener = std::move(listener);
    const std::string path = hub + "/Connect";
    connection->_stream = channel->Open(path, [weak](const std::string& message) {
        if (auto connection = weak.lock())
            connection->Receive(message);
    });
    try {
        co_await connection->_stream->Opened();
    } catch (const RpcError& error) {
        throw RpcException(path, error.Response());
    }
    Hold([weak, closed = connection->_stream->Closed()](Held) -> Task<> {
        co_await closed;
        if (auto connection = weak.lock())
            connection->EndCalls();
    }).Forget();
    co_return connection;
}

Task<> HubConnection::CallAsync(MethodInfo method, std::string arguments,
                                std::function<void(std::string_view answer)> read) {
    HubFrame answer{.StatusCode = RpcResponse::Unavailable, .Detail = "the connection has ended"};
    if (!_stream->Closed().IsSet()) {
        const int32_t id = ++_lastMessageId;
        const std::string message =
            HubFrame{.MessageId = id, .MethodId = method.Id(), .Body = std::move(arguments)}.ToMessage();
        if (_listener)
            _listener("SEND", message);
        auto call = _calls[id];
        _stream->Send(message);
        answer = co_await call;
    }
    if (answer.StatusCode)
        throw RpcException(method.Path(), {.code = *answer.StatusCode, .detail = std::move(answer.Detail)});
    read(answer.Body);
}

void HubConnection::Receive(const std::string& message) {
    if (_listener)
        _listener("RECEIVE", message);
    try {
        HubFrame frame = HubFrame::FromMessage(message);
        if (!frame.MessageId)
            _receiver->Receive(frame);
        else if (auto call = _calls.extract(*frame.MessageId))
            call.mapped().Set(std::move(frame));
    } catch (const WireError& error) {
        // Disconnect, because a caller may be waiting for this message forever.
        Log::Error(std::string("a room server sent a damaged message: ") + error.what());
        Disconnect();
    }
}

void HubConnection::EndCalls() {
    for (auto& [id, call] : std::exchange(_calls, {}))
        call.Set(HubFrame{.StatusCode = RpcResponse::Unavailable, .Detail = "the connection has ended"});
}

Task<> HubConnection::WaitForDisconnect() { co_await _stream->Closed(); }

} // namespace Zav
