/*
 * Brings players into rooms through public matching, a private room created or joined by key, or
 * the DJ simulator. Invitations carry the room key to a list of users. Reporting an exit takes no
 * arguments, so it names no room.
 */
#pragma once
#include "shared/live/Rooms.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IMatchingService : Interface {
    static constexpr std::string_view Name = "IMatchingService";

    /// Without an event its id is 0.
    COMMAND(PublicMatchingAsync, MatchingResponse(int roomId, int eventId))
    COMMAND(CreatePrivateRoomAsync, PrivateRoomResponse(PrivateRoomRequest request))
    COMMAND(JoinPrivateRoomAsync, PrivateRoomResponse(std::string key))
    COMMAND(JoinDJSimulatorAsync, MatchingResponse())
    COMMAND(ReportMatchingRoomExitAsync, void())
    COMMAND(InvitePrivateRoomAsync, void(std::vector<int64_t> userIds, std::string roomKey))
    METHOD(SearchFriendRoomAsync, std::vector<PrivateRoomInvitation>())
};

} // namespace Shared
