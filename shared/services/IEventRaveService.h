/*
 * Serves a rave event: its map, shifts, songs, decks, plays, ranking and tutorial. Decks are
 * modified with cards and songs in one call, which gives back the expected scores, and a play is
 * sent as one request. Mind the order of the int arguments: GetShiftInfoAsync takes the shift
 * before the club, GetPreviousShiftInfosAsync the club before the shift, and swapped ids still
 * compile.
 */
#pragma once
#include "shared/events/Enums.h"
#include "shared/events/EventRave.h"
#include "shared/events/RavePlay.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventRaveService : Interface {
    static constexpr std::string_view Name = "IEventRaveService";

    METHOD(GetCurrentRaveMapAsync, EventRaveCurrentStatus(int eventId))
    METHOD(GetShiftInfoAsync, EventRaveShiftClub(int eventId, int shiftId, int clubId))
    METHOD(GetPreviousShiftInfosAsync, EventRavePastShiftClub(int eventId, int clubId, int shiftId))
    METHOD(GetMusicInfoAsync, EventRaveMusicInfo(int eventId, int clubId))
    METHOD(GetRankingAsync, EventRaveRanking(int eventId))

    METHOD(GetRecommendDeckAsync, EventRaveDeckMusicSet(int eventId, int shiftId, int clubId))
    /// Returns what the decks are expected to reach.
    COMMAND(ModifyDeckAsync,
            std::vector<EventRaveTurnExpectationScore>(int eventId, int clubId, std::vector<int> cardIds,
                                                       std::vector<int> musicIds))
    METHOD(GetPlayTargetAsync, EventRavePlayTargetData(int eventId, int shiftId, int clubId))
    COMMAND(PlayRaveAsync, EventRavePlayResult(EventRavePlayRequest request))

    METHOD(GetTutorialPhaseAsync, RaveTutorialPhase())
    COMMAND(UpdateTutorialPhaseAsync, void(RaveTutorialPhase phase))
};

} // namespace Shared
