/*
 * Joins a group on a room server and waits for its event or the end of the connection, whichever
 * comes first. The subscription is made before connecting, so an event that follows the join at
 * once is not missed.
 */
#include "client/api/hubs/SyncPoint.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/api/hubs/HubClient.h"
#include "shared/live/SyncHub.h"

namespace Zav {

Task<> WaitAsync(SyncServerInfo info) {
    struct Receiver : HubReceiver {
        HubEvent<&ISyncHubReceiver::OnSynchronized> OnSynchronized{*this};
    };
    auto receiver = std::make_shared<Receiver>();
    Completion<> synchronized;
    receiver->OnSynchronized().Subscribe([synchronized] { Completion<>(synchronized).Set(); });
    auto hub =
        co_await HubClient<ISyncHub>::ConnectAsync(ApiClient::CreateChannel(info.RoomServerUrl, false), receiver);
    co_await hub->JoinAsync(info.GroupName, info.ParticipantCount);
    co_await WhenAny(synchronized.Wait({}), hub->WaitForDisconnect());
    // `WhenAny` does not say which wait ended, so the completion itself is asked.
    if (!synchronized.IsSet())
        throw RpcException(RpcResponse::Unavailable, "the connection has ended");
}

} // namespace Zav
