#pragma once
#include "shared/masters/ChartMaster.h"

#include <set>

namespace Shared::MusicRecommendHandler {

/// The charts from which the next one to play may be recommended.
std::vector<ChartMaster::Row> GetTargetCharts(const ChartMaster& original, const std::set<int>& exceptMusicIds,
                                              DateTime now, bool fairUseOnly, bool excludeOriginal);

} // namespace Shared::MusicRecommendHandler
