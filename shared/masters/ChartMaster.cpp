#include "shared/masters/ChartMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartNoteCountMaster.h"

using namespace Shared;

MASTER(ChartMaster)

namespace Shared {

std::vector<PlayedChart> GetPlayedCharts(std::span<const ChartMaster::Row> charts, ChartSectionType section) {
    std::vector<PlayedChart> played;
    for (auto& chart : charts) {
        if (charts.size() > 1)
            section = played.empty()                       ? ChartSectionType::Begin
                      : played.size() + 1 == charts.size() ? ChartSectionType::End
                                                           : ChartSectionType::Middle;
        PlayedChart& part = played.emplace_back();
        part.Level = chart->Level;
        if (auto count = ChartNoteCountMaster::GetOrDefault({chart->Id, section})) {
            part.ManualNoteCount = count->ManualNoteCount;
            part.SimpleNoteCount = count->SimpleNoteCount;
        }
    }
    return played;
}

} // namespace Shared
