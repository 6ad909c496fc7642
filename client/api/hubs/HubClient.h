#pragma once
#include "client/api/hubs/HubConnection.h"

namespace Zav {

/// A hub of a room server, which is called like a service:
///
///     auto hub = co_await HubClient<IMultiLiveHub>::ConnectAsync(channel, receiver, ticket.Token);
///     std::vector<RoomUser> users = co_await hub->JoinPublicRoomAsync(ticket.Token);
///     hub->Keep();
///
/// Destroying it closes the connection.
template <class T> class HubClient : public T {
  public:
    /// `token` is the ticket to the room.
    static Task<std::shared_ptr<HubClient>> ConnectAsync(std::shared_ptr<RpcChannel> channel,
                                                         std::shared_ptr<HubReceiver> receiver,
                                                         std::vector<uint8_t> token = {},
                                                         HubConnection::Listener listener = {}) {
        co_return std::make_shared<HubClient>(co_await HubConnection::ConnectAsync(
            std::move(channel), std::string(T::Name), std::move(receiver), std::move(token), std::move(listener)));
    }

    explicit HubClient(std::shared_ptr<IHubConnection> connection)
        : T{connection}, _connection(std::move(connection)) {}
    ~HubClient() { Disconnect(); }

    /// Call it when the room has let the player in. From now on a heartbeat keeps the connection alive, the loss of the
    /// connection is reported by `WaitForDisconnect` only, and calls that fail with it are cancelled.
    void Keep() {
        _connection->Keep();
        BeatAsync(_connection).Forget();
    }

    /// Completes when either side has ended the connection.
    Task<> WaitForDisconnect() { return _connection->WaitForDisconnect(); }
    void Disconnect() { _connection->Disconnect(); }

  private:
    static Task<> BeatAsync(std::weak_ptr<IHubConnection> connection) {
        constexpr double Seconds = 1; ///< after each answer
        for (;;) {
            co_await RealDelay(Seconds);
            const auto open = connection.lock();
            if (!open || !open->IsOpen())
                co_return;
            try {
                co_await T{open}.PingAsync();
            } catch (const RpcException&) {
                open->Disconnect();
            }
        }
    }

    std::shared_ptr<IHubConnection> _connection;
};

/// Lets a call to a room run on. If the room refuses it, the others continue without it, and a log line is all.
void SendToRoom(Task<> call);

} // namespace Zav
