/*
 * Judges a finished live by a quest block's condition and turns the ids in the block's row into
 * the things they stand for. Presets, rewards and the map are looked up as rows, while the cards
 * and the club are built anew by the deck tables.
 */
#include "shared/masters/QuestBlockMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/OptionPresetMaster.h"
#include "shared/masters/QuestDeckMasters.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/RewardMaster.h"

using namespace Shared;

MASTER(QuestBlockMaster)

namespace Shared {

bool IsSuccess(QuestConditionType type, int value, const ScoreData& score) {
    // `Hp`, `MaxCombo` and `Score` set a minimum, the four counts a maximum.
    switch (type) {
    case QuestConditionType::Hp:
        return score.Hp >= value;
    case QuestConditionType::MaxCombo:
        return score.MaxCombo >= value;
    case QuestConditionType::GreatCount:
        // Each count includes the worse judgements too. With a limit of 5, two GREAT, one GOOD,
        // one BAD and one MISS add up to 5 and pass; under `GoodCount` the same live counts 3.
        return score.GreatCount + score.GoodCount + score.BadCount + score.MissCount <= value;
    case QuestConditionType::GoodCount:
        return score.GoodCount + score.BadCount + score.MissCount <= value;
    case QuestConditionType::BadCount:
        return score.BadCount + score.MissCount <= value;
    case QuestConditionType::MissCount:
        return score.MissCount <= value;
    case QuestConditionType::Score:
        return score.Score >= value;
    }
    // A type without a case fails, including the 0 that `ConditionType` starts out with, since the
    // enum begins at 1.
    return false;
}

RowOf<QuestMapMaster> QuestBlockMaster::Map() const { return QuestMapMaster::Get(MapId); }
// A block may go without a preset, so an id that has no row gives null here.
RowOf<OptionPresetMaster> QuestBlockMaster::Option() const { return OptionPresetMaster::GetOrDefault(OptionPresetId); }
RowOf<AssistOptionPresetMaster> QuestBlockMaster::AssistOption() const {
    return AssistOptionPresetMaster::GetOrDefault(AssistOptionPresetId);
}
std::vector<RowOf<RewardMaster>> QuestBlockMaster::FirstRewards() const {
    return GetRows<RewardMaster>(FirstRewardIds);
}
std::vector<RowOf<RewardMaster>> QuestBlockMaster::LoopRewards() const { return GetRows<RewardMaster>(LoopRewardIds); }

std::string QuestBlockMaster::BlockName() const {
    return Name.empty() ? Format(DefinedGameTextType::QuestStageNameFormat, Order) : Name;
}

std::vector<std::shared_ptr<Card>> QuestBlockMaster::GetCards() const { return QuestDeckMaster::CreateCards(DeckId); }
std::shared_ptr<Club> QuestBlockMaster::GetClub() const {
    return QuestClubDeckMaster::CreateClub(ClubDeckId, ClubFormationId);
}

} // namespace Shared
