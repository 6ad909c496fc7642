#include "shared/outgame/Home.h"

namespace Shared {

LoginBonusType ToLoginBonusType(EventType type) {
    if (type < EventType::Bingo || type > EventType::Rave)
        throw Error("there is no login bonus for events of type " + ToText(type));
    return LoginBonusType(int(type) + 100);
}

} // namespace Shared
