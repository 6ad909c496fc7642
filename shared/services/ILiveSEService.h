#pragma once
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The sounds of taps.
struct ILiveSEService : Interface {
    static constexpr std::string_view Name = "ILiveSEService";

    COMMAND(SetAsync, void(int presetId))
    COMMAND(BuyAsync, Inventory(int packId))
};

} // namespace Shared
