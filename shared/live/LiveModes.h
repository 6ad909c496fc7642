#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "shared/Namespace.h"

#include <memory>

// Grades, towers, quests and championships.

namespace Shared {

struct ChampionshipSetlistMaster;

struct GradeStartRequest {
    int64_t PlayId = 0; ///< 0 for the first chart of a run
    int GradeId = 0;
    int ChartId = 0;
    int DeckId = 0;

    FIELDS(PlayId, GradeId, ChartId, DeckId)
};

struct GetSuccessMaxGradeResponse {
    int MaxGradeStep = 0; ///< the highest passed in this season; 0 for none
    int SuccessCount = 0;

    FIELDS(MaxGradeStep, SuccessCount)
};

struct TowerStartRequest {
    static constexpr int CardCount = 16;

    int TowerId = 0;
    int Order = 0;
    int ChartId = 0;
    std::vector<int> CardIds;
    int AssistStatus = 0;

    FIELDS(TowerId, Order, ChartId, CardIds, AssistStatus)
};

struct QuestMapStatus {
    int Id = 0;
    int PlayableCount = 0; ///< how many plays are still rewarded today
    int ClearedOrder = 0;  ///< the furthest block that was cleared; 0 for none

    /// Whether it can be played and is not completely cleared.
    bool IsNew() const { return PlayableCount > 0 && !IsAllClear(); }
    bool IsAllClear() const;

    FIELDS(Id, PlayableCount, ClearedOrder)
};

struct RandomMusicQuestResponse {
    OrderedMap<int, OrderedMap<int, int>> RandomMusicQuestData; ///< charts by map and block
    bool MusicResetFlag = false;                                ///< some were drawn again

    FIELDS(RandomMusicQuestData, MusicResetFlag)
};

struct UnclearedQuestCategoryResponse {
    std::vector<int> UnclearedCategories;

    FIELDS(UnclearedCategories)
};

struct ChampionshipStatus {
    int LeagueId = 0; ///< 0 or less while none is chosen
    int Score = 0;
    int Rank = 0; ///< -1 outside of the ranking
    DateTime UpdatedDateTime;

    FIELDS(LeagueId, Score, Rank, UpdatedDateTime)
};

struct ChampionshipSetlistStatus {
    int Id = 0;
    int TodayPlayCount = 0;
    int HighScore = 0;
    std::vector<int> EvaluationCounts; ///< may be empty

    std::shared_ptr<const ChampionshipSetlistMaster> Master() const;
    int RemainingCount() const;

    FIELDS(Id, TodayPlayCount, HighScore, EvaluationCounts)
};

/// Where the players of a championship wait for each other before they start.
struct SyncServerInfo {
    std::string RoomServerUrl;
    std::string GroupName;
    int ParticipantCount = 0;

    // The protocol does not prescribe the field order.
    FIELDS(RoomServerUrl, GroupName, ParticipantCount)
};

} // namespace Shared
