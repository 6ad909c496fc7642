/*
 * Builds the candidate pool in two passes: the ids of the songs that pass the filters are
 * collected first, then the charts of those songs. A song can therefore appear several times, once
 * for each remaining chart.
 */
#include "shared/live/MusicRecommendHandler.h"

#include "shared/masters/Term.h"

namespace Shared::MusicRecommendHandler {

std::vector<ChartMaster::Row> GetTargetCharts(const ChartMaster& original, const std::set<int>& exceptMusicIds,
                                              DateTime now, bool fairUseOnly, bool excludeOriginal) {
    std::set<int> musicIds;
    for (auto& music : MusicMaster::GetList())
        if (!(excludeOriginal && music->Id == original.MusicPrimaryKey) && !exceptMusicIds.contains(music->Id) &&
            IsValidTerm(*music, now) && music->UnlockDate <= now && !music->ExcludeChallenge && !music->IsHidden &&
            (music->CanFairUse || !fairUseOnly) && music->IsValid(ChartSectionType::Middle))
            musicIds.insert(music->Id);
    // Vantic charts are dropped here and not in the song filter, so their songs stay eligible
    // through the other difficulties.
    return ChartMaster::Where([&](auto& chart) {
               return musicIds.contains(chart->MusicPrimaryKey) && chart->Difficulty != ChartDifficulty::Vantic;
           })
        .ToList();
}

} // namespace Shared::MusicRecommendHandler
