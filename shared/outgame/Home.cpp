/*
 * Converts event types and mileage ranks into login bonus types by offset, so both sides must keep
 * the same order.
 */
#include "shared/outgame/Home.h"

namespace Shared {

LoginBonusType ToLoginBonusType(EventType type) {
    if (type < EventType::Bingo || type > EventType::Rave)
        throw Error("there is no login bonus for events of type " + ToText(type));
    return LoginBonusType(int(type) + 100);
}

std::optional<LoginBonusType> ToLoginBonusType(MileageRank rank) {
    if (rank < MileageRank::Bronze || rank > MileageRank::Black)
        return std::nullopt;
    // A rank two above Bronze gives 3 + 2 = 5, which is VipGold.
    return LoginBonusType(int(LoginBonusType::VipBronze) + int(rank) - int(MileageRank::Bronze));
}

} // namespace Shared
