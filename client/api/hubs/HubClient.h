#pragma once
#include "client/api/hubs/HubConnection.h"

namespace Zav {

/// A hub of a room server, which is called like a service:
///
///     auto hub = co_await HubClient<IMultiLiveHub>::ConnectAsync(channel, receiver);
///     std::vector<RoomUser> users = co_await hub->JoinPublicRoomAsync(token);
///
/// Destroying it closes the connection.
template <class T> class HubClient : public T {
  public:
    static Task<std::shared_ptr<HubClient>> ConnectAsync(std::shared_ptr<RpcChannel> channel,
                                                         std::shared_ptr<HubReceiver> receiver,
                                                         HubConnection::Listener listener = {}) {
        co_return std::make_shared<HubClient>(co_await HubConnection::ConnectAsync(
            std::move(channel), std::string(T::Name), std::move(receiver), std::move(listener)));
    }

    explicit HubClient(std::shared_ptr<IHubConnection> connection)
        : T{connection}, _connection(std::move(connection)) {}
    ~HubClient() { Disconnect(); }

    /// Completes when either side has ended the connection.
    Task<> WaitForDisconnect() { return _connection->WaitForDisconnect(); }
    void Disconnect() { _connection->Disconnect(); }

  private:
    std::shared_ptr<IHubConnection> _connection;
};

} // namespace Zav
