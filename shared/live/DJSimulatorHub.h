#pragma once
#include "shared/live/Hub.h"
#include "shared/player/Card.h"

// The room in which one player is the DJ and others are the guests.

namespace Shared {

struct DJSimulatorUser {
    int64_t Id = 0;
    std::string Name;
    std::shared_ptr<Shared::Card> Card;
    int Sequence = 0; ///< the seat

    FIELDS(Id, Name, Card, Sequence)
};

class IDJSimulatorHub {
  public:
    static constexpr const char* Name = "IDJSimulatorHub";

    virtual ~IDJSimulatorHub() = default;

    /// Gives the caller's seat.
    virtual int JoinRoomAsync(std::vector<uint8_t> token, bool recreate) = 0;
    virtual void SendStampAsync(int stampId) = 0;
    virtual void SendLightStickDataAsync(int colorIndex, int animationIndex) = 0;
    virtual void DestroyRoomAsync() = 0;
    virtual void PingAsync() = 0;
};

class IDJSimulatorHubReceiver {
  public:
    virtual ~IDJSimulatorHubReceiver() = default;

    virtual void OnJoin(DJSimulatorUser user) = 0;
    virtual void OnLeave(int64_t userId) = 0;
    virtual void OnReceiveData(int64_t userId, std::vector<uint8_t> data) = 0;
    virtual void OnReceiveStamp(int64_t userId, int stampId) = 0;
    virtual void OnReceiveLightStickData(int64_t userId, int colorIndex, int animationIndex) = 0;
    virtual void OnReceiveStampChargeData(int stampId, int maxCount) = 0;
    virtual void OnReceiveStartSpecialAnimation(int cardId) = 0;
    virtual void OnReceiveFinishSpecialAnimation() = 0;
    virtual void OnReceiveClubPreset(int unitId, int clubIndex) = 0;
    virtual void OnRoomDestroy() = 0;
    virtual void OnPing() = 0;
};

using DJSimulatorHubCalls = HubMethods<&IDJSimulatorHub::JoinRoomAsync, &IDJSimulatorHub::SendStampAsync,
                                       &IDJSimulatorHub::SendLightStickDataAsync, &IDJSimulatorHub::DestroyRoomAsync,
                                       &IDJSimulatorHub::PingAsync>;

using DJSimulatorHubEvents =
    HubMethods<&IDJSimulatorHubReceiver::OnJoin, &IDJSimulatorHubReceiver::OnLeave,
               &IDJSimulatorHubReceiver::OnReceiveData, &IDJSimulatorHubReceiver::OnReceiveStamp,
               &IDJSimulatorHubReceiver::OnReceiveLightStickData, &IDJSimulatorHubReceiver::OnReceiveStampChargeData,
               &IDJSimulatorHubReceiver::OnReceiveStartSpecialAnimation,
               &IDJSimulatorHubReceiver::OnReceiveFinishSpecialAnimation, &IDJSimulatorHubReceiver::OnReceiveClubPreset,
               &IDJSimulatorHubReceiver::OnRoomDestroy, &IDJSimulatorHubReceiver::OnPing>;

} // namespace Shared
