/*
 * Gives each room event that the screens handle a HubEvent, bound at compile time to a method of
 * IDJSimulatorHubReceiver. DJSimulatorMultiPresenterBase creates the receiver, subscribes to its
 * events and passes it to the connection.
 */
#pragma once
#include "client/api/hubs/HubReceiver.h"
#include "shared/live/DJSimulatorHub.h"

namespace Zav {

/// The events of a DJ room. Those that no screen uses are left out.
class DJSimulatorHubReceiver final : public HubReceiver {
    using Events = IDJSimulatorHubReceiver;

  public:
    // A further event also needs a handler in DJSimulatorMultiPresenterBase and a line in its
    // Listen, or it reaches no screen.
    HubEvent<&Events::OnJoin> OnJoin{*this};
    HubEvent<&Events::OnLeave> OnLeave{*this};
    HubEvent<&Events::OnReceiveStamp> OnReceiveStamp{*this};
    HubEvent<&Events::OnReceiveLightStickData> OnReceiveLightStickData{*this};
    HubEvent<&Events::OnReceiveStampChargeData> OnReceiveStampChargeData{*this};
    HubEvent<&Events::OnReceiveStartSpecialAnimation> OnReceiveStartSpecialAnimation{*this};
    HubEvent<&Events::OnReceiveFinishSpecialAnimation> OnReceiveFinishSpecialAnimation{*this};
    HubEvent<&Events::OnReceiveClubPreset> OnReceiveClubPreset{*this};
    HubEvent<&Events::OnRoomDestroy> OnRoomDestroy{*this};
};

} // namespace Zav
