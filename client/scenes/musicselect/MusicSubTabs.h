#pragma once
#include "client/scenes/musicselect/MusicFolderModel.h"
#include "shared/live/MusicRecords.h"

/// The sub tabs of the song list and their folders.
namespace Zav::MusicSubTabs {

std::vector<SubTabPtr> Recommended(const LiveRecommendInfo& info);
std::vector<SubTabPtr> ByCategory();
std::vector<SubTabPtr> ByUnit(const ChartList& allCharts);
/// Returns a sub tab for all difficulties, then one for each, in the order of `ChartDifficulty`.
std::vector<SubTabPtr> ByLevel();
SubTabPtr ByComboRank();
SubTabPtr ByScoreRank();
SubTabPtr Favorites();

} // namespace Zav::MusicSubTabs
