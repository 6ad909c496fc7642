/*
 * Searches a theme's gimmick numbers, which decides in GetPointsPerTicket whether a ticket adds 2
 * points or 1.
 */
#include "shared/masters/VadozaderMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(VadozaderThemeMaster)
MASTER(VadozaderFreePlayCountMaster)
MASTER(ComicMaster)

bool VadozaderThemeMaster::Has(Gimmick gimmick) const { return std::ranges::count(GimmickTypes, int(gimmick)) > 0; }
