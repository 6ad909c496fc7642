/*
 * Plays a board game on maps: starting and resetting a map, moving, playing lives on the way, and
 * managing the deck, items and skills. StartLiveAsync gives an id for the play, whereas
 * AfterLiveMemberGrowthAsync is addressed by the map alone. Calls that use an item take a stock id
 * after the other arguments.
 */
#pragma once
#include "shared/events/Sugoroku.h"
#include "shared/events/SugorokuPlay.h"
#include "shared/player/Card.h"
#include "shared/protocol/Method.h"

namespace Shared {

// A skill from an enemy can go straight to a card with UpdateSugorokuSkillAsync, or be stored
// under a memory id and put on a card later with UpdateSugorokuSkillUseSkillMemoryAsync. The
// memory id is the second argument when storing but the last when using it.
struct ISugorokuService : Interface {
    static constexpr std::string_view Name = "ISugorokuService";

    // Takes no map id, so a caller can ask before it knows which map is in play.
    METHOD(CheckSugorokuPlayAsync, CheckSugorokuPlayResponse())
    QUIET_METHOD(GetSugorokuPointAsync, SugorokuPointInfo())
    COMMAND(SugorokuStartAsync, void(SugorokuMapStartRequest request))
    COMMAND(ResetSugorokuPlayAsync, void(int mapId))
    METHOD(GetMapStatusAsync, SugorokuMapStatusResponse(int mapId, bool isAfterStart))
    COMMAND(MoveToAsync, SugorokuMoveToResponse(SugorokuMoveToRequest request))
    COMMAND(SugorokuQuestionLotsAsync, SugorokuQuestionLotsResponse(int mapId))
    /// Keyed by id.
    METHOD(GetSugorokuBonusesAsync, OrderedMap<int, SugorokuBonus>(int mapId))

    /// Returns the id of the play.
    COMMAND(StartLiveAsync, int64_t(SugorokuLiveStartRequest request))
    COMMAND(FinishLiveAsync, SugorokuLiveFinishResponse(SugorokuLiveFinishRequest request))
    COMMAND(AfterLiveMemberGrowthAsync, SugorokuMemberGrowthResponse(int mapId))
    COMMAND(StrongVersusResultAsync, StrongVersusResultResponse(int mapId))

    METHOD(GetMemberDeck, SugorokuDeck(int mapId))
    COMMAND(ModifyMemberDeckAsync, void(int mapId, std::vector<int> cardIds))
    COMMAND(ModifyMemberDeckWithItemAsync,
            BaseSugorokuItemUseResponse(int mapId, std::vector<int> cardIds, int stockId))
    METHOD(CheckGrowthSDCardAsync, bool(int mapId, int cardId))
    COMMAND(ConvertCardParameterGrowthToSugorokuAsync, std::shared_ptr<Card>(int mapId, int cardId))

    METHOD(GetItemStatusesAsync, SugorokuItemStatusesResponse(int mapId))
    COMMAND(ExchangeAllHandsAsync, ExchangeAllHandsResponse(int mapId, int stockId))
    COMMAND(ExchangeHandAndDoubleMoveCountAsync, ExchangeHandAndDoubleMoveCountResponse(int mapId, int stockId))
    COMMAND(UseItemGetBonusAsync, UseItemGetBonusResponse(int mapId, int stockId))

    METHOD(GetSugorokuSkillMemoryInfosAsync, SugorokuSkillMemoryInfoResponse())
    /// Keeps the skill won from an enemy for later.
    COMMAND(UpdateSugorokuSkillMemoryAsync, void(int mapId, int memoryId, int enemyId))
    COMMAND(UpdateSugorokuSkillAsync, std::shared_ptr<Card>(int mapId, int cardId, int enemyId))
    COMMAND(UpdateSugorokuSkillUseSkillMemoryAsync, std::shared_ptr<Card>(int mapId, int cardId, int memoryId))
};

} // namespace Shared
