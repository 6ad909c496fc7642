#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/live/Rooms.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Zav {

/// The player's matching options.
struct MatchingOptionSaveData : Zarodor::SaveData::SaveData<MatchingOptionSaveData> {
    bool IsRejectFullAuto = false;
    bool IsRandomSelect = false;

    FIELDS(IsRejectFullAuto, IsRandomSelect)
};

/// The matching key: the kind of room combined with the saved options.
int GetRoomId(const MultiRoomMaster& room);

bool IsMe(const RoomUser& user);

} // namespace Zav
