/*
 * Holds the plain data that the board game's client and service exchange: starting a map, its
 * status, moves, the results of blocks and lives, and the use of items. A map's status gives the
 * whole picture, while the answers to moves and items bring what belongs to that one action. Many
 * of them share the same parts, such as bonuses, lives, staminas and the inventory. Responses with
 * a common core inherit it and append their own fields with MORE_FIELDS.
 */
#pragma once
#include "shared/events/Sugoroku.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"

// The requests and responses of the board game's service.

namespace Shared {

// Only ids come here; the state of a map is in SugorokuMapStatusResponse.
struct CheckSugorokuPlayResponse {
    std::vector<int> PlayingMapIds;
    std::vector<int> AvailableMapIds;

    FIELDS(PlayingMapIds, AvailableMapIds)
};

struct SugorokuMapStartRequest {
    int MapId = 0;
    // It has the same shape as the map that GetSugorokuDeckPower fills, from spot to club item id.
    OrderedMap<int, int> clubItemIds; ///< by spot

    FIELDS(MapId, clubItemIds)
};

// It does not name its map, so the receiver must remember which one it asked for.
struct SugorokuMapStatusResponse {
    std::vector<SugorokuActionCard> HandActionCards;
    int CurrentGridId = 0;
    int LeftMoveCount = 0; ///< of a move that was interrupted
    // The type is qualified because a class may not use a name first for a type and then for its
    // own member. The same holds for the Inventory and EnemyLiveResult members below.
    Shared::Stamina Stamina;
    OrderedMap<int, SugorokuMapCharacter> MapCharacters; ///< by grid
    std::vector<SugorokuLive> Lives;
    SugorokuBlockType QuestionChangeBlockType = SugorokuBlockType::None; ///< what a question block turned into
    SugorokuStatusFlag StatusFlag = SugorokuStatusFlag::None;
    bool IsReverseDirection = false;
    // Empty means that no information was sent, which differs from an info whose IsFreeTrial is
    // false.
    std::optional<SugorokuFreeTrialInfo> FreeTrialInfo;
    bool IsResetMusic = false;
    std::vector<int> SuccessStrongVersusGridIds;
    OrderedMap<int, SugorokuBonus> Bonuses;

    // The protocol does not prescribe the field order.
    FIELDS(HandActionCards, CurrentGridId, LeftMoveCount, Stamina, MapCharacters, Lives, QuestionChangeBlockType,
           StatusFlag, IsReverseDirection, FreeTrialInfo, IsResetMusic, SuccessStrongVersusGridIds, Bonuses)
};

// The flags start as false, so a sender has to set each one that it wants.
struct SugorokuMoveToRequest {
    int MapId = 0;
    int ActionCardIdx = 0;
    int BranchGridId = 0;
    bool IsDrawSupportMember = false;
    bool IsNoConsumeStamina = false;
    bool IsReverseDirection = false;

    FIELDS(MapId, ActionCardIdx, BranchGridId, IsDrawSupportMember, IsNoConsumeStamina, IsReverseDirection)
};

/// The effect of the block on which the pin stopped.
struct SugorokuMoveToResponse {
    // A single card, unlike the whole hand in the status; its Id tells the place in the hand.
    SugorokuActionCard HandActionCard;
    int PowerGrowth = 0;
    CardsById PowerGrowthCards;
    std::vector<SugorokuLive> Lives;
    OrderedMap<int, SugorokuBonus> Bonuses;
    // A list, in spite of the singular name.
    std::vector<int> LotsBonusId;
    int AdvId = 0;
    // Staminas come by category here, while the status holds a single one.
    OrderedMap<StaminaCategory, Stamina> Staminas;
    OrderedMap<int, SugorokuItemUseStatus> ItemUseStatuses; ///< by stock
    OrderedMap<int, SugorokuMapCharacter> MapCharacters;
    SugorokuTreasureBoxType TreasureBoxType = SugorokuTreasureBoxType::Default;
    std::vector<int> RewardIds;
    Shared::Inventory Inventory;
    bool IsAppliedGrowthBonus = false;
    std::optional<SugorokuFreeTrialInfo> FreeTrialInfo;

    // The protocol does not prescribe the field order.
    FIELDS(HandActionCard, PowerGrowth, PowerGrowthCards, Lives, Bonuses, LotsBonusId, AdvId, Staminas, ItemUseStatuses,
           MapCharacters, TreasureBoxType, RewardIds, Inventory, IsAppliedGrowthBonus, FreeTrialInfo)
};

/// Like the above, for the result of a question block.
struct SugorokuQuestionLotsResponse {
    // Code that handles both responses must mind the differences: there is one RewardId instead of
    // a list, and no hand card, AdvId, item statuses or trial info.
    int PowerGrowth = 0;
    CardsById PowerGrowthCards;
    std::vector<SugorokuLive> Lives;
    OrderedMap<int, SugorokuBonus> Bonuses;
    std::vector<int> LotsBonusId;
    OrderedMap<StaminaCategory, Stamina> Staminas;
    SugorokuTreasureBoxType TreasureBoxType = SugorokuTreasureBoxType::Default;
    int RewardId = 0;
    Shared::Inventory Inventory;
    OrderedMap<int, SugorokuMapCharacter> MapCharacters;
    // None unless set; the status repeats this value under the same name, so that a client can
    // restore the block.
    SugorokuBlockType QuestionChangeBlockType = SugorokuBlockType::None;
    bool IsAppliedGrowthBonus = false;

    FIELDS(PowerGrowth, PowerGrowthCards, Lives, Bonuses, LotsBonusId, Staminas, TreasureBoxType, RewardId, Inventory,
           MapCharacters, QuestionChangeBlockType, IsAppliedGrowthBonus)
};

// The growth part on its own, with the same four fields as in the two responses above.
struct SugorokuMemberGrowthResponse {
    int PowerGrowth = 0;
    CardsById PowerGrowthCards;
    OrderedMap<int, SugorokuBonus> Bonuses;
    bool IsAppliedGrowthBonus = false;

    FIELDS(PowerGrowth, PowerGrowthCards, Bonuses, IsAppliedGrowthBonus)
};

// Code that applies a SugorokuMemberGrowthResponse can take this one as it is.
struct StrongVersusResultResponse : SugorokuMemberGrowthResponse {
    // As 0 means staying, no block that the pin can be sent to may have the grid id 0.
    int ReturnGridId = 0; ///< where the pin is sent back to; 0 when it stays

    MORE_FIELDS(SugorokuMemberGrowthResponse, ReturnGridId)
};

// Lives.

struct EnemyLiveResult {
    int Score = 0;
    int Tension = 0;
    int Combo = 0;
    int PerfectCount = 0;

    FIELDS(Score, Tension, Combo, PerfectCount)
};

struct SugorokuLiveResult {
    // An enum here, whereas Cleared in SugorokuLive is a bool.
    SugorokuLiveResultFlag Cleared = SugorokuLiveResultFlag::None;
    SugorokuLiveResultFlag LiveResult = SugorokuLiveResultFlag::None;
    Shared::EnemyLiveResult EnemyLiveResult;

    FIELDS(Cleared, LiveResult, EnemyLiveResult)
};

struct SugorokuLiveFinishRequest : LiveFinishRequest {
    int MapId = 0;
    // Check this before EnemyScore, which is 0 both without an opponent and for one that scored
    // nothing.
    std::optional<int> EnemyId;
    int EnemyScore = 0;

    MORE_FIELDS(LiveFinishRequest, MapId, EnemyId, EnemyScore)
};

// The ordinary result of a live is the base, so code for a LiveResult can also read this one.
struct SugorokuLiveFinishResponse : LiveResult {
    Shared::SugorokuLiveResult SugorokuLiveResult;

    MORE_FIELDS(LiveResult, SugorokuLiveResult)
};

// Items.

struct BaseSugorokuItemUseResponse {
    Shared::Inventory Inventory;
    OrderedMap<int, SugorokuItemUseStatus> ItemUseStatuses; ///< by stock

    FIELDS(Inventory, ItemUseStatuses)
};

// Brings the whole hand, so the receiver can replace its list at once.
struct ExchangeAllHandsResponse : BaseSugorokuItemUseResponse {
    std::vector<SugorokuActionCard> HandActionCards;

    MORE_FIELDS(BaseSugorokuItemUseResponse, HandActionCards)
};

struct ExchangeHandAndDoubleMoveCountResponse : BaseSugorokuItemUseResponse {
    // The place of the one card that changes; the other cards are not sent. Its default of 0 is no
    // sign for "none".
    int BeforeHandActionCardIdx = 0;
    SugorokuActionCard AfterHandActionCard;

    MORE_FIELDS(BaseSugorokuItemUseResponse, BeforeHandActionCardIdx, AfterHandActionCard)
};

struct UseItemGetBonusResponse : BaseSugorokuItemUseResponse {
    OrderedMap<int, SugorokuBonus> Bonuses;
    std::vector<int> LotsBonusId;
    OrderedMap<StaminaCategory, Stamina> Staminas;

    MORE_FIELDS(BaseSugorokuItemUseResponse, Bonuses, LotsBonusId, Staminas)
};

struct SugorokuItemStatusesResponse {
    OrderedMap<int, SugorokuItemUseStatus> ItemUseStatuses;    ///< by stock
    OrderedMap<int, SugorokuSkillMemoryInfo> SkillMemoryInfos; ///< by memory

    // at(2, ...) gives SkillMemoryInfos an explicit position, so a plain name in its place could
    // change the format.
    FIELDS(ItemUseStatuses, at(2, SkillMemoryInfos))
};

struct SugorokuSkillMemoryInfoResponse {
    OrderedMap<int, SugorokuSkillMemoryInfo> SkillMemoryInfos; ///< by memory
    // An id and not a flag, in spite of its name.
    int ExistsEmptyMemoryId = 0;                               ///< 0 for none

    FIELDS(SkillMemoryInfos, ExistsEmptyMemoryId)
};

} // namespace Shared
