/*
 * Decides which cards a tower admits and what bonus they get there, and resolves the songs,
 * rewards and name of a stage.
 */
#include "shared/masters/TowerMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/RewardMaster.h"

using namespace Shared;

MASTER(TowerMaster)
MASTER(TowerStageMaster)

namespace Shared {

// A card must pass both lists, and an empty list lets every card pass.
bool TowerMaster::IsAvailable(const CardMaster& card) const {
    if (!AvailableCharacterIds.empty() && !card.Character()->IsAnyOf(AvailableCharacterIds))
        return false;
    return AvailableAttributeIds.empty() ||
           std::ranges::find(AvailableAttributeIds, card.AttributeId) != AvailableAttributeIds.end();
}

std::array<int, 3> TowerMaster::GetParameterBonusPercents(const CardMaster& card, int stackCount) const {
    // The qualified call runs the base's own calculation. Without the qualifier this override
    // would call itself.
    auto percents = ISpecificBonusMaster::GetParameterBonusPercents(card, stackCount);
    if (std::ranges::find(BonusAttributeIds, card.AttributeId) != BonusAttributeIds.end())
        if (auto bonus = AttributeMatchParameterBonus())
            bonus->AddTo(percents);
    return percents;
}

std::vector<RowOf<MusicMaster>> TowerStageMaster::Musics() const { return GetRows<MusicMaster>(MusicIds); }
std::vector<RowOf<RewardMaster>> TowerStageMaster::Rewards() const { return GetRows<RewardMaster>(RewardIds); }

std::string TowerStageMaster::StageName() const {
    // A stage without a name gets one from its order, through the format text.
    return Name.empty() ? Format(DefinedGameTextType::QuestStageNameFormat, Order) : Name;
}

} // namespace Shared
