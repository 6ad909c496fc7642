#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct RaidBossLocalPointBonusDetailMaster;

/// An HP threshold that rewards everybody when the boss passes it.
struct RaidBossHpBonusMaster : MasterBase<int, RaidBossHpBonusMaster> {
    int Id = 0;
    int AggregationId = 0; ///< the boss
    int64_t Hp = 0;
    std::string Name;

    FIELDS(Id, AggregationId, Hp, Name)
};
struct RaidBossHpBonusDetailMaster : MasterBase<int, RaidBossHpBonusDetailMaster> {
    int Id = 0;
    int BonusId = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    FIELDS(Id, BonusId, Category, RewardId, Amount)
};

/// Bosses whose points count together: one alone, or several.
struct RaidBossLocalPointGroupMaster : MasterBase<int, RaidBossLocalPointGroupMaster> {
    int GroupId = 0;
    std::string Name;
    std::vector<int> BossIds;

    using Details = std::vector<RowOf<RaidBossLocalPointBonusDetailMaster>>;
    /// The bosses of an event that also count alone.
    static std::vector<int> GetSingleBossIds(int eventId);
    // The point rewards in order: for one boss (throws if it never counts alone), for all bosses together, and for an
    // event's groups of several bosses.
    static Details GetSingleBossBonusDetailMasters(int bossId);
    static Details GetBossesAllMinBonusDetailMasters(std::span<const int> bossIds);
    static Details GetMultiBossBonusDetailMasters(int eventId);

    FIELDS(GroupId, Name, BossIds)
};
struct RaidBossLocalPointBonusMaster : MasterBase<int, RaidBossLocalPointBonusMaster> {
    int Id = 0;
    int GroupId = 0;
    int LocalPoint = 0;
    std::string Name;

    RaidBossLocalPointGroupMaster::Row Group() const { return RaidBossLocalPointGroupMaster::Get(GroupId); }

    FIELDS(Id, GroupId, LocalPoint, Name)
};
struct RaidBossLocalPointBonusDetailMaster : MasterBase<int, RaidBossLocalPointBonusDetailMaster> {
    int Id = 0;
    int BonusId = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    RaidBossLocalPointBonusMaster::Row Bonus() const { return RaidBossLocalPointBonusMaster::Get(BonusId); }

    FIELDS(Id, BonusId, Category, RewardId, Amount)
};

ENUM(RaidResourceType, SoloRaidButton, MultiRaidButton, SpecialRaidButton, LocalPointRaidButton, RaidLiveLog,
     FirstTimeDrop, SecondTimeDrop, OutOfTermSPRaidButton)

/// An event's override of a picture.
struct EventRaidResourceOverwriteMaster : MasterBase<int, EventRaidResourceOverwriteMaster> {
    int Id = 0;
    int EventId = 0;
    RaidResourceType ResourceType = RaidResourceType::SoloRaidButton;
    std::string OverwriteFileName;

    std::string GetTexturePath() const { return "ondemand/raid_resources/" + OverwriteFileName + ".png"; }

    FIELDS(Id, EventId, ResourceType, OverwriteFileName)
};

} // namespace Shared
