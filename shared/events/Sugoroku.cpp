#include "shared/events/Sugoroku.h"

namespace Shared {

bool SugorokuBonus::IsValid(SugorokuBonusTimeType timeType, DateTime now) const {
    if (now < BonusStartDate || now > BonusEndDate)
        return false;
    bool isCounted = timeType == SugorokuBonusTimeType::MoveCount || timeType == SugorokuBonusTimeType::Once;
    return !isCounted || BonusRemainValue > 0;
}

} // namespace Shared
