#pragma once
#include "shared/events/EventResponse.h"
#include "shared/live/ClearInfo.h"
#include "shared/live/MusicRecords.h"
#include "shared/outgame/StampCard.h"
#include "shared/player/Inventory.h"
#include "shared/player/Stamina.h"

namespace Shared {

struct LiveReward : Reward {
    LiveDropRewardPlayType RewardPlayType = LiveDropRewardPlayType::Solo;

    MORE_FIELDS(Reward, RewardPlayType)
};

struct LiveFriendStatus {
    FriendStatus Status = FriendStatus::None;
    bool Available = false; ///< a friend request can be offered

    FIELDS(Status, Available)
};

struct ChartHighScoreRating {
    int ChartId = 0;
    int HighScoreRating = 0;

    FIELDS(ChartId, HighScoreRating)
};

/// The server's result of a live. Gains include boosts.
struct LiveResult {
    std::vector<LiveReward> Rewards;
    int BoostMultiplier = 0;
    std::optional<Level> ModifiedUserLevel;
    std::vector<std::shared_ptr<Card>> Cards; ///< of the deck, after the live
    OrderedMap<int, Level> ModifiedUnits;
    OrderedMap<int, std::shared_ptr<ClearInfo>> ClearInfos; ///< by chart
    OrderedMap<StaminaCategory, Stamina> Staminas;
    int HighScoreRating = 0; ///< 0 when it has not changed
    std::vector<EventResponse> EventData;
    int EventAggregationId = 0;
    std::optional<Shared::Inventory> Inventory;
    std::vector<RecommendMusicInfo> RecommendMusics;
    std::vector<StampCardProgressData> UpdatedStampCards;
    std::optional<Shared::ChartHighScoreRating> ChartHighScoreRating;
    OrderedMap<int64_t, LiveFriendStatus> FriendStatuses; ///< by user
    int UserExp = 0;
    int CardAffectionExp = 0;
    int UnitExp = 0;
    bool IsVadozaderBoostApplied = false;

    // The protocol does not prescribe the field order.
    DECLARE_FIELDS
};

/// The result of an all-star live against a raid boss.
struct RaidAllStarLiveResult {
    std::vector<LiveReward> Rewards;
    std::shared_ptr<Shared::ClearInfo> ClearInfo;
    std::vector<EventResponse> EventData;
    int EventAggregationId = 0;
    Shared::Inventory Inventory;
    std::vector<StampCardProgressData> UpdatedStampCards;

    FIELDS(Rewards, ClearInfo, EventData, EventAggregationId, Inventory, UpdatedStampCards)
};

} // namespace Shared
