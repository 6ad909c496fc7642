#pragma once
#include "shared/events/EventRanking.h"
#include "shared/player/Inventory.h"

namespace Shared {

struct RaidBossMaster;

struct RaidBossInfo {
    int BossId = 0;
    int Number = 0; ///< which one of its kind
    int64_t Hp = 0;
    int Rank = 0;
    int64_t BeforeHp = 0; ///< before the live

    /// Null when the boss is unknown.
    std::shared_ptr<const RaidBossMaster> Master() const;
    std::string Name() const;
    /// The value that its gauge shows; for a boss that players fill up, their progress.
    int64_t CurrentHp() const { return ShownHp(Hp); }
    int64_t StartHp() const { return ShownHp(BeforeHp); }
    bool IsPastRaid() const { return Hp == 0; }

    // The protocol does not prescribe the field order.
    FIELDS(BossId, Number, Hp, Rank, BeforeHp)

  private:
    int64_t ShownHp(int64_t hp) const;
};

/// The player's points for a single boss.
struct RaidBossLocalPoint {
    int BeforePoint = 0;
    int AfterPoint = 0;
    std::vector<Reward> Rewards;

    FIELDS(BeforePoint, AfterPoint, Rewards)
};

struct EventRaidData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Raid;

    std::optional<RaidBossInfo> TargetBossInfo;
    int Damage = 0;
    std::vector<RaidBossInfo> DefeatBosses;
    int TotalDefeatCount = 0;
    std::optional<RaidBossLocalPoint> LocalPointInfo;

    // The protocol does not prescribe the field order.
    MORE_FIELDS(EventDataBase, TargetBossInfo, Damage, DefeatBosses, TotalDefeatCount, LocalPointInfo)
};

struct RaidBossDropInfo {
    Shared::Reward Reward;
    bool IsRare = false;
    bool IsLowRate = false;

    FIELDS(Reward, IsRare, IsLowRate)
};

struct RaidActiveBossesResponse {
    std::vector<RaidBossInfo> Bosses;
    int TotalDefeatCount = 0;
    OrderedMap<int, int> TodayAttackCounts;                          ///< by boss
    OrderedMap<int, std::vector<RaidBossDropInfo>> DisplayDropInfos; ///< by boss

    FIELDS(Bosses, TotalDefeatCount, TodayAttackCounts, DisplayDropInfos)
};

/// The player who brought a boss down to one of its HP thresholds.
struct RaidBossHpBonusUser {
    int HpBonusId = 0;
    std::shared_ptr<UserProfile> Profile;
    DateTime ReachingTime;

    FIELDS(HpBonusId, Profile, ReachingTime)
};

struct RaidRankingData {
    EventRankingInfo RankingInfo;
    std::vector<RaidBossHpBonusUser> HpBonusUsers;

    FIELDS(RankingInfo, HpBonusUsers)
};

struct RaidAllStarSoloLiveStartRequest {
    int EventAggregationId = 0;
    int ChartId = 0;
    std::vector<int> CardIds;
    int AssistStatus = 0;

    FIELDS(EventAggregationId, ChartId, CardIds, AssistStatus)
};

} // namespace Shared
