#pragma once
#include "shared/live/LiveFinish.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(QuestConditionType, Hp = 1 NAMED("Remaining tension {0} or more"), MaxCombo NAMED("Maximum Combos {0} or more"),
     GreatCount NAMED("GREAT or less {0} or less"), GoodCount NAMED("GOOD or less {0} or less"),
     BadCount NAMED("BAD or less {0} or less"), MissCount NAMED("MISS {0} or less"), Score NAMED("Score {0} or more"))

/// Whether a live was good enough.
bool IsSuccess(QuestConditionType type, int value, const ScoreData& score);

struct AssistOptionPresetMaster;
struct Card;
struct Club;
struct OptionPresetMaster;
struct QuestMapMaster;
struct RewardMaster;

/// One of the blocks of a quest map, which are cleared in their order.
struct QuestBlockMaster : MasterBase<int, QuestBlockMaster> {
    int Id = 0;
    int MapId = 0;
    int Order = 0; ///< from 1
    std::string Name;
    int ChartId = 0; ///< 0 when the player chooses
    ChartSectionType ChartSection = ChartSectionType::Full;
    int DeckId = 0; ///< 0 for the player's own
    int DeckPower = 0;
    int ClubDeckId = 0;
    int ClubFormationId = 0;
    QuestConditionType ConditionType{};
    int ConditionValue = 0;
    int OptionPresetId = 0;
    int AssistOptionPresetId = 0;
    std::vector<int> FirstRewardIds;
    std::vector<int> LoopRewardIds;
    bool IsHotFirstReward = false;

    RowOf<QuestMapMaster> Map() const;
    RowOf<OptionPresetMaster> Option() const;
    RowOf<AssistOptionPresetMaster> AssistOption() const;
    std::vector<RowOf<RewardMaster>> FirstRewards() const;
    std::vector<RowOf<RewardMaster>> LoopRewards() const;
    std::string BlockName() const;
    // The prescribed deck and club; null or empty if the player chooses them.
    std::vector<std::shared_ptr<Card>> GetCards() const;
    std::shared_ptr<Club> GetClub() const;

    bool IsSuccess(const ScoreData& score) const { return Shared::IsSuccess(ConditionType, ConditionValue, score); }

    FIELDS(Id, MapId, Order, Name, ChartId, ChartSection, DeckId, DeckPower, ClubDeckId, ClubFormationId, ConditionType,
           ConditionValue, OptionPresetId, AssistOptionPresetId, FirstRewardIds, LoopRewardIds, IsHotFirstReward)
};

} // namespace Shared
