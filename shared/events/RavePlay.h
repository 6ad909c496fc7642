#pragma once
#include "shared/events/EventRave.h"
#include "shared/player/Inventory.h"

// A battle of two clubs.

namespace Shared {

struct EventRavePlayTarget {
    int64_t Id = 0; ///< negative for a club of the game
    std::shared_ptr<UserProfile> Profile;
    std::vector<int> MusicIds;
    std::vector<std::shared_ptr<Card>> DeckCards; ///< four for each party
    RAVEClubTierType Tier = RAVEClubTierType::Rookie;
    std::vector<EventRaveTurnExpectationScore> DeckPower; ///< by party
    std::vector<Reward> ChallengeRewards;

    FIELDS(Id, Profile, MusicIds, DeckCards, Tier, DeckPower, ChallengeRewards)
};

struct EventRavePlayTargetData {
    std::vector<EventRavePlayTarget> Opponents;

    FIELDS(Opponents)
};

struct EventRavePlayRequest {
    int EventId = 0;
    int ShiftId = 0;
    int ClubId = 0;
    int DeckId = 0;
    int64_t TargetId = 0;
    int StaminaUseCount = 0;
    bool UseBoostBonus = false;

    FIELDS(EventId, ShiftId, ClubId, DeckId, TargetId, StaminaUseCount, UseBoostBonus)
};

struct EventRavePlayTurn {
    static constexpr int Unmeasurable = INT32_MAX; ///< as `RecordingScore`

    int MusicId = 0;
    std::vector<int> MusicTrendGroupIds; ///< once for every hit
    int RepeatPenalty = 0;
    OrderedMap<int, std::vector<int>> MemberTrendIds; ///< by position in the party
    int RecordingScore = 0;
    int DeckPowerScore = 0;

    FIELDS(MusicId, MusicTrendGroupIds, RepeatPenalty, MemberTrendIds, RecordingScore, DeckPowerScore)
};

/// The audience that a performance attracted, and the reason.
struct EventRaveAudience {
    int AddCount = 0;
    int BaseScore = 0;
    int VictoryOrDefeatScore = 0;
    int MatchingScore = 0;
    int JudgementScore = 0;
    int CurrentCount = 0; ///< after the battle
    int Rank = 0;

    FIELDS(AddCount, BaseScore, VictoryOrDefeatScore, MatchingScore, JudgementScore, CurrentCount, Rank)
};

struct EventRavePlayResult {
    OrderedMap<StaminaCategory, Stamina> Staminas;
    std::vector<EventRavePlayTurn> UserTurns;
    std::vector<EventRavePlayTurn> NPCTurns;
    Shared::Inventory Inventory;
    int RavePointUseCount = 0;
    bool IsBoostedBonus = false;
    EventRaveAudience Audience;
    std::vector<Reward> DropRewards;
    EventRanks Ranks;
    OrderedMap<int, int> LastRewardRequiredPoints; ///< by aggregation, before the battle
    int TierRank = 0;

    FIELDS(Staminas, UserTurns, NPCTurns, Inventory, RavePointUseCount, IsBoostedBonus, Audience, DropRewards, Ranks,
           LastRewardRequiredPoints, TierRank)
};

} // namespace Shared
