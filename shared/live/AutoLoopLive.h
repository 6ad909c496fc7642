#pragma once
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"

// A live that repeats itself until it is stopped or its voltage is spent.

namespace Shared {

/// Begins the first live.
struct AutoLoopLiveInitialStartRequest : LiveStartRequest {
    int LoopNum = 0;

    MORE_FIELDS(LiveStartRequest, LoopNum)
};

/// Begins each of the others.
struct AutoLoopLiveStartRequest {
    std::vector<int> ChartIds;
    int EventAggregationId = 0;
    int AssistStatus = 0;

    FIELDS(ChartIds, EventAggregationId, AssistStatus)
};

struct AutoLoopLiveStartResponse {
    int64_t PlayIdx = 0;
    std::optional<RecoveryStaminaResponse> RecoveryVoltage;

    FIELDS(PlayIdx, RecoveryVoltage)
};

struct AutoLoopLiveFinishRequest : LiveFinishRequest {
    bool IsManualFinalStep = false; ///< the player asked for the end

    MORE_FIELDS(LiveFinishRequest, IsManualFinalStep)
};

/// The event points of each repetition.
struct AutoLoopLiveEventPointsData {
    std::vector<int> ParameterBonusPoints;
    std::vector<std::vector<EventPointDetail>> LoopLiveEventPointDetails;

    FIELDS(ParameterBonusPoints, LoopLiveEventPointDetails)
};

struct AutoLoopLiveResult : LiveResult {
    bool IsLoopEnd = false;
    OrderedMap<int, AutoLoopLiveEventPointsData> EventPointDatas; ///< by event
    OrderedMap<PokerHandCategory, int> PokerHandCount;
    std::optional<PokerEventLinkBonusData> PokerLinkBonusData;

    MORE_FIELDS(LiveResult, IsLoopEnd, EventPointDatas, PokerHandCount, PokerLinkBonusData)
};

/// The winnings up to the point at which the repetition was aborted.
struct AutoLoopLiveBreakResponse {
    std::vector<Reward> Rewards;
    int UserExp = 0;
    int CardAffectionExp = 0;
    int UnitExp = 0;

    FIELDS(Rewards, UserExp, CardAffectionExp, UnitExp)
};

struct AutoLoopLiveStatusResponse {
    int DailyLoopLimit = 0;
    int DailyLoopCount = 0;
    std::optional<DateTime> CapExtensionMonthlyResetDateTime; ///< while the limit is extended

    int DailyRemainingCount() const { return DailyLoopLimit - DailyLoopCount; }

    FIELDS(DailyLoopLimit, DailyLoopCount, CapExtensionMonthlyResetDateTime)
};

struct ExtendAutoLoopLiveDailyLimitResponse {
    OrderedMap<int, int> Stocks;
    DateTime CapExtensionMonthlyResetDateTime;
    int NewDailyLoopCount = 0;

    FIELDS(Stocks, CapExtensionMonthlyResetDateTime, NewDailyLoopCount)
};

} // namespace Shared
