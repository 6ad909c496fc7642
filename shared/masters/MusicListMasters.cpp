#include "shared/masters/MusicListMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartMaster.h"

using namespace Shared;

MASTER(MusicRecommendMaster)
MASTER(EventMusicFolderMaster)
MASTER(ShareTemplateMaster)

namespace Shared {

std::vector<RowOf<ChartMaster>> EventMusicFolderMaster::GetCharts() const {
    std::vector<RowOf<ChartMaster>> charts;
    for (int id : ChartIds)
        if (auto chart = ChartMaster::GetOrDefault(id))
            charts.push_back(std::move(chart));
    return charts;
}

} // namespace Shared
