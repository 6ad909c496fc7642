#pragma once
#include "client/data/account/PerLogin.h"

namespace Zav {

/// The state of the quest map screen.
struct QuestMapModel {
    /// True until that screen has been opened once.
    static inline PerLogin<bool> IsFirstTransition{[] { return true; }};
};

} // namespace Zav
