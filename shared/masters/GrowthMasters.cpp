/*
 * Answers questions about the opponents and the map of a growth event: whether an opponent is the
 * last of its aggregation, which texts and image paths it uses, and which background belongs to a
 * map block. The background is found in two steps, from the block to the last change index, then
 * from that index to the name at the same position.
 */
#include "shared/masters/GrowthMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(GrowthBattleEnemyMaster)
MASTER(GrowthBattleEnemyRewardMaster)
MASTER(GrowthMapLayoutConfigMaster)
MASTER(GrowthUnlockMaster)

namespace Shared {

bool GrowthBattleEnemyMaster::IsLastSequence() const {
    // Compares with the whole table, so gaps in the numbering do no harm, and rows that tie for
    // the highest Sequence all count as last.
    return !Any([this](auto& other) { return other->AggregationId == AggregationId && other->Sequence > Sequence; });
}

std::string GrowthBattleEnemyMaster::GetBattleName() const {
    return ToText(EnemyType == GrowthEnemyType::Normal ? DefinedGameTextType::EventGrowthNormalBattle
                                                       : DefinedGameTextType::EventGrowthCollaboBattle);
}

std::string GrowthBattleEnemyMaster::GetEnemyTexturePath(int randomId, EnemyClearStatus status) const {
    return randomId
               ? Format("ondemand/event/growth_enemy/growth_enemy_normal_random_{0}_{1}.png", randomId, int(status))
               : Format("ondemand/event/growth_enemy/growth_enemy_{0}_{1}.png", Id, int(status));
}

std::string GrowthBattleEnemyMaster::GetEnemyNameTexturePath() const {
    return EnemyType == GrowthEnemyType::Normal
               ? "ondemand/event/growth_enemy/growth_result_enemyname_normal.png"
               : Format("ondemand/event/growth_enemy/growth_result_enemyname_{0}.png", Id);
}

std::string GrowthBattleEnemyMaster::GetEnemyCutinTexturePath() const {
    return Format("ondemand/event/growth_enemy/LiveStartEnemy{0:000}.png", Id);
}

std::string GrowthBattleEnemyMaster::GetEnemyCutinBackgroundTexturePath() const {
    return Format("ondemand/event/growth_enemy/growth_enemy_live_start_bg_{0}.png", Aggregation()->EventId);
}

int GrowthMapLayoutConfigMaster::GetCurrentBackgroundChangeBlockIndex(int blockIndex) const {
    int current = 0;
    // The last match wins, not the largest, so the list must ascend: 0, 5, 12 gives 5 for block 7,
    // but 0, 12, 5 would give 5 even for block 12.
    for (int index : BackgroundChangeBlockIndexes)
        if (index <= blockIndex)
            current = index;
    return current;
}

std::string GrowthMapLayoutConfigMaster::GetBackgroundAssetFileName(int blockIndex) const {
    // With changes at 5 and 12 and two names, block 3 searches for 0, finds nothing, gets position
    // 2 and so an empty name.
    auto change = std::ranges::find(BackgroundChangeBlockIndexes, GetCurrentBackgroundChangeBlockIndex(blockIndex));
    const size_t position = size_t(change - BackgroundChangeBlockIndexes.begin());
    return position < BackgroundPrefabNames.size() ? BackgroundPrefabNames[position] : "";
}

RowOf<CardMaster> GrowthUnlockMaster::LockMember() const { return CardMaster::Get(LockMemberCardId); }

} // namespace Shared
