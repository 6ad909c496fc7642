#pragma once
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;

// A growth event: players train members on a map, and meet opponents on it.

ENUM(GrowthEnemyType, Normal, Collabo)

struct GrowthBattleEnemyMaster : MasterBase<int, GrowthBattleEnemyMaster> {
    NESTED_ENUM(EnemyClearStatus, BeforeClear, Clear, Lose)

    int Id = 0;
    int AggregationId = 0;
    int Sequence = 0; ///< the order in which opponents appear, from 1
    std::string EnemyName;
    GrowthEnemyType EnemyType = GrowthEnemyType::Normal;
    int ConditionValue = 0; ///< the score that beats it
    std::vector<int> EnemyCharacterIds;
    // How weak or strong parameters of the members change the battle, by parameter.
    std::vector<int> DebuffThreshold;
    std::vector<int> DebuffValue;
    std::vector<int> BuffThreshold;
    std::vector<int> BuffValue;
    float ImagePositionY = 0;
    float MapSDScale = 1;

    EventAggregationBaseMaster::Row Aggregation() const { return EventAggregationBaseMaster::Get(AggregationId); }
    bool IsLastSequence() const;
    std::string GetBattleName() const;
    /// `randomId` selects another image for a normal opponent; 0 selects its own.
    std::string GetEnemyTexturePath(int randomId, EnemyClearStatus status) const;
    std::string GetEnemyNameTexturePath() const;
    std::string GetEnemyCutinTexturePath() const;
    std::string GetEnemyCutinBackgroundTexturePath() const;

    FIELDS(Id, AggregationId, Sequence, EnemyName, EnemyType, ConditionValue, EnemyCharacterIds, DebuffThreshold,
           DebuffValue, BuffThreshold, BuffValue, ImagePositionY, MapSDScale)
};

struct GrowthBattleEnemyRewardMaster : MasterBase<int, GrowthBattleEnemyRewardMaster> {
    int Id = 0;
    int EnemyId = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    GrowthBattleEnemyMaster::Row Enemy() const { return GrowthBattleEnemyMaster::Get(EnemyId); }

    FIELDS(Id, EnemyId, Category, RewardId, Amount)
};

/// How the map of an event is laid out. Keyed by event.
struct GrowthMapLayoutConfigMaster : MasterBase<int, GrowthMapLayoutConfigMaster> {
    int EventId = 0;
    std::vector<int> BlockYPositions;
    std::vector<int> BlockYPositionOrders;
    std::vector<int> BackgroundChangeBlockIndexes;
    std::vector<std::string> BackgroundPrefabNames; ///< one for each of these blocks
    std::string BGMPath;

    /// The last block up to here that changed the background; 0 when none did.
    int GetCurrentBackgroundChangeBlockIndex(int blockIndex) const;
    std::string GetBackgroundAssetFileName(int blockIndex) const;

    FIELDS(EventId, BlockYPositions, BlockYPositionOrders, BackgroundChangeBlockIndexes, BackgroundPrefabNames, BGMPath)
};

/// A member that players can open for events.
struct GrowthUnlockMaster : MasterBase<int, GrowthUnlockMaster> {
    int Id = 0;
    int LockMemberCardId = 0;
    int StockId = 0; ///< 0 for free
    int Amount = 0;
    std::vector<int> EventIds;

    RowOf<CardMaster> LockMember() const;
    std::vector<EventMaster::Row> Events() const { return GetRows<EventMaster>(EventIds); }

    FIELDS(Id, LockMemberCardId, StockId, Amount, EventIds)
};

} // namespace Shared
