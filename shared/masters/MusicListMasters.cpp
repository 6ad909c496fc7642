#include "shared/masters/MusicListMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartMaster.h"

using namespace Shared;

MASTER(MusicRecommendMaster)
MASTER(EventMusicFolderMaster)
MASTER(ShareTemplateMaster)

namespace Shared {

std::vector<RowOf<ChartMaster>> EventMusicFolderMaster::GetCharts() const { return GetRows<ChartMaster>(ChartIds); }

} // namespace Shared
