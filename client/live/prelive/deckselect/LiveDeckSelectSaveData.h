#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The deck that the player last chose for a live.
struct LiveDeckSelectSaveData : Zarodor::SaveData::SaveData<LiveDeckSelectSaveData> {
    int DeckId = 1;

    FIELDS(DeckId)
};

} // namespace Zav
