/*
 * Sets a character's clothes and raises one of its parameters, chosen by index. An upgrade sends
 * the stocks it uses in one map.
 */
#pragma once
#include "shared/player/CardResponses.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ICharacterService : Interface {
    static constexpr std::string_view Name = "ICharacterService";

    /// A `clothId` of 0 removes the choice.
    COMMAND(ChangeClothesAsync, void(int characterId, int clothId))
    COMMAND(UpgradeParameterAsync,
            UpgradeParameterResponse(int characterId, int index, OrderedMap<int, int> usedStocks))
};

} // namespace Shared
