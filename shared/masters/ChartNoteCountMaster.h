#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

/// How many notes a chart has in a section. Keyed by chart and section.
struct ChartNoteCountMaster : MasterBase<std::tuple<int, ChartSectionType>, ChartNoteCountMaster> {
    int ChartId = 0;
    ChartSectionType Section = ChartSectionType::Full;
    int ManualNoteCount = 0;
    int SimpleNoteCount = 0;

    FIELDS(ChartId, Section, ManualNoteCount, SimpleNoteCount)
};

} // namespace Shared
