#pragma once
#include "shared/events/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventBingoService : Interface {
    static constexpr std::string_view Name = "IEventBingoService";

    COMMAND(SetAutoNextBingoCardTypeAsync, void(int eventId, BingoCardType cardType))
};

} // namespace Shared
