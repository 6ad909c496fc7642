/*
 * Fetches the setlist rankings of one event, which is the only call offered here.
 */
#pragma once
#include "shared/events/EventMedley.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventMedleyService : Interface {
    static constexpr std::string_view Name = "IEventMedleyService";

    METHOD(GetSetlistRankingsAsync, SetlistRankingData(int eventId))
};

} // namespace Shared
