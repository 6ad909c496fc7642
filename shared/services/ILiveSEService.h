/*
 * Reads, selects, edits and buys note sounds. SetAsync takes just a preset id, while
 * SetPresetAsync sends a whole LiveSE.
 */
#pragma once
#include "shared/live/LiveSE.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The sounds of notes.
struct ILiveSEService : Interface {
    static constexpr std::string_view Name = "ILiveSEService";

    METHOD(GetInfoAsync, LiveSEResponse())
    COMMAND(SetAsync, void(int presetId))
    COMMAND(SetPresetAsync, void(LiveSE liveSE))
    COMMAND(BuyAsync, Inventory(int packId))
};

} // namespace Shared
