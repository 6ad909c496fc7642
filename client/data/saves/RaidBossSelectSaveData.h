#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The room of the raid boss that the player chose last.
struct RaidBossSelectSaveData : Zarodor::SaveData::SaveData<RaidBossSelectSaveData> {
    int SelectRoomId = 0;

    FIELDS(SelectRoomId)
};

} // namespace Zav
