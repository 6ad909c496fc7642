/*
 * Answers questions about the board game's cards, bonuses, handicaps and lives, mostly by looking
 * up the ids they carry in master tables. Drop skills have no id of their own in a live;
 * `SugorokuLogic` computes it from the card's rarity, the skill's type and its number.
 */
#include "shared/events/Sugoroku.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/SugorokuHandicapMaster.h"
#include "shared/masters/SugorokuMasters.h"

namespace Shared {

std::optional<int> SugorokuActionCardBase::CharacterId() const {
    // A normal action card has no character, so its `CardId` is not looked up.
    return IsNormal ? std::nullopt : std::optional(CardMaster::Get(CardId)->Character()->CharacterId());
}

SugorokuBonusMaster::Row SugorokuBonus::Master() const { return SugorokuBonusMaster::Get(BonusDataId); }

bool SugorokuBonus::IsValid(DateTime now) const {
    // Both the first and the last moment belong to the bonus.
    if (now < BonusStartDate || now > BonusEndDate)
        return false;
    const auto timeType = BonusTimeType();
    // Only these two types use up `BonusRemainValue`. For others it is ignored, so they stay valid
    // at 0.
    const bool isCounted = timeType == SugorokuBonusTimeType::MoveCount || timeType == SugorokuBonusTimeType::Once;
    return !isCounted || BonusRemainValue > 0;
}

SugorokuHandicapMaster::Row VersusHandicap::Master() const { return SugorokuHandicapMaster::Get({Id, HandicapType}); }

std::string SugorokuLive::DropSkillName() const { return SugorokuDropSkillTextMaster::Get(DropSkillTypeId)->Name; }
std::string SugorokuLive::DropSkillDescription() const {
    return SugorokuDropSkillTextMaster::Get(DropSkillTypeId)->Description;
}
SkillMaster::Row SugorokuLive::GetDropSkillMaster(int cardId) const {
    return SugorokuLogic::GetSkillMaster(cardId, DropSkillTypeId, DropSkillNumId);
}
SugorokuEnemyUnitMaster::Row SugorokuLive::enemyUnitMaster() const {
    // An unknown enemy gives null, as does an enemy whose unit has no row.
    auto enemy = SugorokuEnemyMaster::GetOrDefault(EnemyId);
    return enemy ? SugorokuEnemyUnitMaster::GetOrDefault(enemy->EnemyUnitId) : nullptr;
}

std::string SugorokuSkillMemoryInfo::SkillDescription() const {
    return SkillTypeId ? SugorokuDropSkillTextMaster::Get(SkillTypeId)->Description : "";
}

int SugorokuLogic::GetSkillId(int cardId, int skillTypeId, int skillNumId) {
    const int gachaTableId = CardMaster::Get(cardId)->Rarity()->GachaTableId();
    // Packs the parts into decimal digits: table 3, type 12 and number 4 give 1031204. Type and
    // number must stay below 100, or they spill into the next part and can hit another skill's id.
    return 1'000'000 + gachaTableId * 10'000 + skillTypeId * 100 + skillNumId;
}

SkillMaster::Row SugorokuLogic::GetSkillMaster(int cardId, int skillTypeId, int skillNumId) {
    return SkillMaster::GetOrDefault(GetSkillId(cardId, skillTypeId, skillNumId));
}

} // namespace Shared
