/*
 * Resolves the chart ids of an event's song folder through GetExistingRows, since GetRows would
 * throw on a chart that was removed.
 */
#include "shared/masters/MusicListMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ExistingRows.h"

using namespace Shared;

MASTER(MusicRecommendMaster)
MASTER(EventMusicFolderMaster)
MASTER(ShareTemplateMaster)

namespace Shared {

std::vector<RowOf<ChartMaster>> EventMusicFolderMaster::GetCharts() const {
    return GetExistingRows<ChartMaster>(ChartIds);
}

} // namespace Shared
