#pragma once
#include "client/scenes/events/rave/battle/RaveData.h"

namespace Zav {

/// Shows a battle that the server has decided: the cut-in, the votes and the results. The points are spent by then, so
/// every failure on the way leads to the last results.
inline Task<> ShowRaveBattleAsync(std::shared_ptr<RaveData> /*data*/) { NotBuilt("the battle of a rave"); }

} // namespace Zav
