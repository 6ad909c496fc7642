#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/live/Rooms.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Zav {

/// With whom the player wants to be put into a room.
struct MatchingOptionSaveData : Zarodor::SaveData::SaveData<MatchingOptionSaveData> {
    bool IsRejectFullAuto = false;
    bool IsRandomSelect = false;

    FIELDS(IsRejectFullAuto, IsRandomSelect)
};

/// Players meet who ask for the same number: the kind of room, with the options that are saved now.
int GetRoomId(const MultiRoomMaster& room);

bool IsMe(const RoomUser& user);

} // namespace Zav
