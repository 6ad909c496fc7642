#pragma once
#include "shared/GameDay.h"
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"
#include "shared/outgame/Enums.h"
#include "shared/player/Enums.h"
#include "shared/player/Reward.h"

namespace Shared {

struct RewardMaster;

/// A link that a button follows.
struct CommandMaster : MasterBase<int, CommandMaster> {
    int Id = 0;
    std::string Title;
    std::string Command;

    FIELDS(Id, Title, Command)
};

struct MissionGroupMaster : MasterBase<int, MissionGroupMaster> {
    int Id = 0;
    std::string Name;
    MissionCategory Category = MissionCategory::Achievement;
    DateSelectCategory ResetType = DateSelectCategory::None;
    int ResetValue = 0; ///< the day of the week or month on which it resets
    DateTime StartDate;
    DateTime EndDate;

    /// The start and end of the current period.
    std::pair<DateTime, DateTime> GetMissionOpenPeriod(DateTime now) const;
    std::string GetBannerImagePath(int index) const;

    FIELDS(Id, Name, Category, ResetType, ResetValue, StartDate, EndDate)
};

struct MissionPanelMaster : MasterBase<int, MissionPanelMaster> {
    int Id = 0;
    int GroupId = 0;
    int BannerGroup = 0;
    int Step = 0;
    std::string Name;
    std::vector<int> AllCompleteRewardIds;
    std::vector<Shared::MileageRank> MileageRanks; ///< who may play it; empty for all

    MissionGroupMaster::Row Group() const { return MissionGroupMaster::Get(GroupId); }
    std::vector<RowOf<RewardMaster>> AllCompleteRewards() const;
    bool IsPlayableMileageRank(MileageRank rank) const;
    /// The last step of the monthly missions that a rank may play; 0 for none.
    static int GetMaximumPlayableMonthlyMissionStep(MileageRank rank);

    FIELDS(Id, GroupId, BannerGroup, Step, Name, AllCompleteRewardIds, MileageRanks)
};

ENUM(AchievementNotifyType, Default, PokerHand, BingoCard, Slot)

/// A mission: a task with a reward.
struct IMissionDetail {
    std::string Title;
    std::string Description;
    int ConditionId = 0;              ///< the kind of condition, which the server evaluates
    std::vector<int> ConditionValues; ///< the required amount, then the targets
    std::vector<int> RewardIds;
    int CommandId = 0;
    std::string CommandArgument; ///< is appended to the command
    AchievementNotifyType NotifyType = AchievementNotifyType::Default;

    virtual ~IMissionDetail() = default;
    /// Whether it requires a song that the server picks at random.
    virtual bool IsChallengeMusicMission() const { return false; }
    /// Null if no link leads to the mission's screen.
    Shared::CommandMaster::Row CommandMaster() const { return Shared::CommandMaster::GetOrDefault(CommandId); }
    /// The name of its group, for players.
    virtual std::string NotifyGroupName() const = 0;
    int ConditionValue() const { return ConditionValues.empty() ? 0 : ConditionValues.front(); }
    std::vector<RowOf<RewardMaster>> Rewards() const;
    /// The first one, or null.
    RowOf<RewardMaster> GetRewardMaster() const;
};

struct MissionDetailMaster : MasterBase<int, MissionDetailMaster>, IMissionDetail {
    int Id = 0;
    int PanelId = 0;
    int Sequence = 0;
    int HomePriority = 0;
    int RelatedMusicDifficulty = 0;

    MissionPanelMaster::Row Panel() const { return MissionPanelMaster::Get(PanelId); }
    bool IsChallengeMusicMission() const override { return ConditionId >= 1050001 && ConditionId <= 1050004; }
    std::string NotifyGroupName() const override { return Panel()->Group()->Name; }

    FIELDS(Id, PanelId, Sequence, Title, Description, ConditionId, ConditionValues, RewardIds, CommandId,
           CommandArgument, HomePriority, NotifyType, RelatedMusicDifficulty)
};

struct AchievementMaster : MasterBase<int, AchievementMaster>, IMissionDetail {
    int Id = 0;
    int GroupId = 0; ///< its chain
    int Sequence = 0;
    Shared::EventType EventType = EventType::None; ///< the only kind of events that it counts in
    bool IsHidden = false;

    std::string NotifyGroupName() const override;

    FIELDS(Id, GroupId, Sequence, Title, Description, ConditionId, ConditionValues, RewardIds, CommandId,
           CommandArgument, EventType, IsHidden, NotifyType)
};

/// Increases the rank of a character.
struct CharacterMissionMaster : MasterBase<int, CharacterMissionMaster>, IMissionDetail {
    int Id = 0;
    int CharacterId = 0;
    int RewardPoint = 0;

    Reward CreateDigRankReward() const { return {RewardCategory::DigRankLevel, Id, RewardPoint}; }
    std::string NotifyGroupName() const override;

    FIELDS(Id, CharacterId, Title, ConditionId, ConditionValues, RewardPoint, RewardIds, NotifyType, Description,
           CommandId, CommandArgument)
};

/// A mission that guides new players, in table order.
struct BeginnersMissionMaster : MasterBase<int, BeginnersMissionMaster> {
    int Id = 0;
    int DetailId = 0;
    std::string Hint;
    bool IsRecommend = false;
    bool IsTutorialEnd = false;

    MissionDetailMaster::Row Detail() const { return MissionDetailMaster::Get(DetailId); }

    FIELDS(Id, DetailId, Hint, IsRecommend, IsTutorialEnd)
};

// Groups of missions may look different.

ENUM(MissionColorChangeType, CellText, ChallengeButton, ReceiveButton, Gauge, TabText, ListLine)
ENUM(MissionUIImageOverwriteType, CellImage, ChallengeButton, ReceiveButton, ButtonStamp, TabEdgePassive,
     TabCenterPassive, TabEdgeActive, TabCenterActive, ListBackground, ListBaseImage)

struct MissionUIColorChangeMaster : MasterBase<int, MissionUIColorChangeMaster> {
    int Id = 0;
    int GroupId = 0;
    MissionColorChangeType ChangeType = MissionColorChangeType::CellText;
    std::string ColorCode;

    FIELDS(Id, GroupId, ChangeType, ColorCode)
};

struct MissionUIImageOverwriteMaster : MasterBase<int, MissionUIImageOverwriteMaster> {
    int Id = 0;
    int GroupId = 0;
    MissionUIImageOverwriteType ResourceType = MissionUIImageOverwriteType::CellImage;
    std::string OverwriteFileName;

    FIELDS(Id, GroupId, ResourceType, OverwriteFileName)
};

} // namespace Shared
