/*
 * Lists the bosses of a raid event, its points and rankings, and plays its all-star live. Boss
 * lists are fetched by event, but a ranking is fetched by boss. The deck for the all-star live is
 * a list of card ids, read and modified per event.
 */
#pragma once
#include "shared/events/EventRaid.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventRaidService : Interface {
    static constexpr std::string_view Name = "IEventRaidService";

    // Shares its response type with GetActiveSpecialBossesAsync, so one handler can read both
    // lists.
    METHOD(GetActiveBossesAsync, RaidActiveBossesResponse(int eventId))
    METHOD(GetActiveSpecialBossesAsync, RaidActiveBossesResponse(int eventId))
    METHOD(GetParticipatedBossesAsync, std::vector<RaidBossInfo>(int eventId))
    /// Keyed by boss.
    METHOD(GetBossLocalPointsAsync, OrderedMap<int, int>(int eventId))
    METHOD(GetRankingAsync, RaidRankingData(int bossId, int number))

    METHOD(GetRaidAllStarDeckContentAsync, std::vector<int>(int eventId))
    COMMAND(ModifyRaidAllStarDeckContentAsync, void(int eventId, std::vector<int> cardIds))
    COMMAND(StartRaidAllStarSoloLiveAsync, LiveStartResponse(RaidAllStarSoloLiveStartRequest request))
    COMMAND(FinishRaidAllStarLiveAsync, RaidAllStarLiveResult(LiveFinishRequest request))
};

} // namespace Shared
