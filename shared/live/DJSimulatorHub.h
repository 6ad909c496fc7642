/*
 * The calls and events of a DJ room. Guests and DJ call `IDJSimulatorHub`, and what happens in the
 * room comes back through `IDJSimulatorHubReceiver`. `HubMethod` in Hub.h derives a method's
 * number on the stream from its name, so renaming one here breaks peers that use the old name.
 */
#pragma once
#include "shared/player/Card.h"
#include "shared/protocol/Method.h"

// The room in which one player is the DJ and others are the guests.

namespace Shared {

struct DJSimulatorUser {
    int64_t Id = 0;
    std::string Name;
    std::shared_ptr<Shared::Card> Card;
    int Sequence = 0; ///< the seat

    FIELDS(Id, Name, Card, Sequence)
};

// Arguments travel packed in the order of the parameters, so both sides must agree on their order
// and types.
struct IDJSimulatorHub : Interface {
    static constexpr std::string_view Name = "IDJSimulatorHub";

    /// Returns the caller's seat.
    METHOD(JoinRoomAsync, int(std::vector<uint8_t> token, bool recreate))
    METHOD(SendStampAsync, void(int stampId))
    METHOD(SendLightStickDataAsync, void(int colorIndex, int animationIndex))
    METHOD(DestroyRoomAsync, void())
    METHOD(PingAsync, void())
};

struct IDJSimulatorHubReceiver : Interface {
    static constexpr std::string_view Name = "IDJSimulatorHubReceiver";

    // `JoinRoomAsync` answers with a seat alone; the name and card of a user come with this event.
    METHOD(OnJoin, void(DJSimulatorUser user))
    METHOD(OnLeave, void(int64_t userId))
    METHOD(OnReceiveData, void(int64_t userId, std::vector<uint8_t> data))
    METHOD(OnReceiveStamp, void(int64_t userId, int stampId))
    METHOD(OnReceiveLightStickData, void(int64_t userId, int colorIndex, int animationIndex))
    METHOD(OnReceiveStampChargeData, void(int stampId, int maxCount))
    METHOD(OnReceiveStartSpecialAnimation, void(int cardId))
    METHOD(OnReceiveFinishSpecialAnimation, void())
    METHOD(OnReceiveClubPreset, void(int unitId, int clubIndex))
    METHOD(OnRoomDestroy, void())
    METHOD(OnPing, void())
};

} // namespace Shared
