#pragma once
#include "client/data/music/ChartModel.h"
#include "client/ui/sortfilter/SortFilterItems.h"

namespace Zav {

/// The filter groups for charts. Stored settings refer to items by position, so do not change their order.
struct ChartFilterItemHelper {
    using Chart = std::shared_ptr<ChartModel>;
    using Item = FilterItem<Chart>;
    using Group = FilterGroup<Chart>;

    static Group CategoryFilterItem();
    /// The units that perform a song among these charts.
    static Group UnitFilterItem(const std::vector<Chart>& chartModel);
    /// An assisted full combo counts as a full combo.
    static Group ClearRankFilterItem();
    static Group ComboRankFilterItem();
    static Group ScoreRankFilterItem();
    static Group FavoriteFilterItem();
    static Group OwnedFilterItem();
    static Group RatingFilterItem();
    static Group LevelFilterItem();
    static Group GetChartDifficultyFilterItem(bool includeVantic);
    static Group GetChartDifficultyFilterItemWithAllDifficulty(bool includeVantic);
    static Group ObtainDiamondWithAchievementTypeFilterItem();
    static Item ObtainableDiamondItem();
    /// Matches songs that were released within the last `span` days.
    static Item LatestFilterItem(int span);

    /// Returns all achievements of a chart. Those in the state `None` can still be earned.
    static std::vector<AchieveInfo> GetAchievements(const ChartModel& chartModel);
    static bool IsObtainableDiamond(const ChartModel& model);
};

} // namespace Zav
