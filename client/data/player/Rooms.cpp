/*
 * Builds the matching key from the room and the options, which are loaded anew on each call, and
 * recognises the player by profile id.
 */
#include "client/data/player/Rooms.h"

#include "client/data/player/Player.h"

TYPE_NAME(Zav::MatchingOptionSaveData)

namespace Zav {

int GetRoomId(const MultiRoomMaster& room) {
    // Type 2 and room type 3 with both options set give 2303.
    const auto options = MatchingOptionSaveData::Load();
    return int(room.Type) * 1000 + int(room.RoomType) * 100 + (options.IsRejectFullAuto ? 1 : 0) +
           (options.IsRandomSelect ? 2 : 0);
}

bool IsMe(const RoomUser& user) { return user.Id == Player::Data()->Profile->Id; }

} // namespace Zav
