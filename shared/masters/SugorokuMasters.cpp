/*
 * Resolves the links between the board game's rows and builds the image paths of its opponents. A
 * map gathers the blocks of its layout, and an opponent gathers its skills in turn order. The
 * other lookups go from a stored id to a single row.
 */
#include "shared/masters/SugorokuMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/SkillMaster.h"

using namespace Shared;

MASTER(SugorokuBlockMaster)
MASTER(SugorokuBlockInfoMaster)
MASTER(SugorokuMapLayoutMaster)
MASTER(SugorokuMapMaster)
MASTER(SugorokuItemMaster)
MASTER(SugorokuDropSkillTextMaster)
MASTER(SugorokuEnemyUnitMaster)
MASTER(SugorokuEnemySkillMaster)
MASTER(SugorokuClubDeckMaster)
MASTER(SugorokuEnemyMaster)
MASTER(SugorokuEnemyLotsMaster)

namespace Shared {

std::vector<SugorokuMapLayoutMaster::Row> SugorokuMapMaster::MapLayouts() const {
    // Layout rows are keyed by layout and grid id together, so all blocks of one layout are found
    // by filtering on the first part. Maps with the same MapLayoutId get the same blocks.
    return SugorokuMapLayoutMaster::Where([this](auto& row) { return row->Id == MapLayoutId; }).ToList();
}

bool SugorokuMapMaster::IsAvailableCharacter(const CardMaster& card) const {
    // The list names the characters to shut out, unlike a tower's list, which names those to let
    // in.
    return !card.Character()->IsAnyOf(IgnoreCharacterIds);
}

// These three lookups are defined here because the header only forward-declares the types they
// return.
RowOf<SkillMaster> SugorokuEnemySkillMaster::EnemySkill() const { return SkillMaster::Get(SkillId); }
RowOf<ClubItemSpotMaster> SugorokuClubDeckMaster::Spot() const { return ClubItemSpotMaster::Get(SpotId); }
RowOf<ClubItemMaster> SugorokuClubDeckMaster::Item() const { return ClubItemMaster::Get(ItemId); }

std::vector<SugorokuEnemySkillMaster::Row> SugorokuEnemyMaster::EnemySkill() const {
    auto skills = SugorokuEnemySkillMaster::Where([this](auto& row) { return row->Id == EnemySkillDataId; }).ToList();
    // Sorted by turn, so callers need not rely on the order in which the table yields its rows.
    std::ranges::stable_sort(skills, {}, [](auto& row) { return row->UseEnemySkillOrder; });
    return skills;
}

std::string SugorokuEnemyMaster::GetEnemyTexturePath(GrowthBattleEnemyMaster::EnemyClearStatus status) const {
    // The status goes into the name as its number, so each status needs its own image file.
    return Format("ondemand/sugoroku/sugoroku_enemy/{0}_{1}.png", EnemyUnit()->SDFileName, int(status));
}
std::string SugorokuEnemyMaster::GetEnemyCutinTexturePath() const {
    return Format("ondemand/sugoroku/sugoroku_enemy/{0}.png", EnemyUnit()->StartCutInSDFileName);
}
std::string SugorokuEnemyMaster::GetEnemyCutinBackgroundTexturePath(const SugorokuMapMaster& map) const {
    // Map 3 gives 0003, followed by 1 for a strong opponent or 0 for another.
    return Format("ondemand/sugoroku/sugoroku_enemy/sugoroku_enemy_live_start_bg_{0:0000}_{1}.png", map.Id,
                  int(IsStrongEnemy));
}
std::string SugorokuEnemyMaster::GetBattleResultBackgroundTexturePath(const SugorokuMapMaster& map) const {
    // Numbered in the same way as the background of the live's start.
    return Format("ondemand/sugoroku/sugoroku_enemy/sugoroku_enemy_result_bg_{0:0000}_{1}.png", map.Id,
                  int(IsStrongEnemy));
}

} // namespace Shared
