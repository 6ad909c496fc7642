/*
 * Declares the calls to read a box gacha's status, draw, choose a jackpot and shift boxes. Only
 * the status query carries no request token.
 */
#pragma once
#include "shared/outgame/Gacha.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IBoxGachaService : Interface {
    static constexpr std::string_view Name = "IBoxGachaService";

    METHOD(GetStatusAsync, BoxGachaStatus(int boxGachaId))
    COMMAND(DrawAsync, BoxGachaResponse(int boxGachaId, int drawCount))
    COMMAND(SetJackpotAsync, void(int boxGachaId, int selectedJackpotId))
    COMMAND(ShiftNextBoxAsync, BoxGachaStatus(int boxGachaId))
};

} // namespace Shared
