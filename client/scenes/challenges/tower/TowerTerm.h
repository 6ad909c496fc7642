#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/masters/TowerMaster.h"

namespace Zav {

/// Shows when a tower is open, unless its banner does.
void ShowTowerTerm(Label& label, const Shared::TowerMaster& tower);

} // namespace Zav
