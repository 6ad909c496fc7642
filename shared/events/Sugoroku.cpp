#include "shared/events/Sugoroku.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/SugorokuBonusMaster.h"
#include "shared/masters/SugorokuHandicapMaster.h"

namespace Shared {

std::optional<int> SugorokuActionCardBase::CharacterId() const {
    return IsNormal ? std::nullopt : std::optional(CardMaster::Get(CardId)->Character()->CharacterId());
}

SugorokuBonusMaster::Row SugorokuBonus::Master() const { return SugorokuBonusMaster::Get(BonusDataId); }

bool SugorokuBonus::IsValid(DateTime now) const {
    if (now < BonusStartDate || now > BonusEndDate)
        return false;
    const auto timeType = Master()->BonusTimeType;
    const bool isCounted = timeType == SugorokuBonusTimeType::MoveCount || timeType == SugorokuBonusTimeType::Once;
    return !isCounted || BonusRemainValue > 0;
}

SugorokuHandicapMaster::Row VersusHandicap::Master() const { return SugorokuHandicapMaster::Get({Id, HandicapType}); }

int SugorokuLogic::GetSkillId(int cardId, int skillTypeId, int skillNumId) {
    const int gachaTableId = CardMaster::Get(cardId)->Rarity()->GachaTableId();
    return 1'000'000 + gachaTableId * 10'000 + skillTypeId * 100 + skillNumId;
}

} // namespace Shared
