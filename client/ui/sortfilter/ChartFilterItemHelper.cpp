/*
 * Builds the choices of the chart filters, each a name with a predicate over a chart. Two
 * templates turn an enumeration into a group, and the other groups are put together by hand or
 * from master data. The predicates run after the group is built: those that read the player's data
 * or the clock see the state at the time of the check, while captured values such as a level or a
 * deck number stay fixed.
 */
#include "client/ui/sortfilter/ChartFilterItemHelper.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/ui/sortfilter/SongFilterItems.h"
#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CommonValueMaster.h"

#include <ranges>

namespace Zav {
namespace {

using Chart = ChartFilterItemHelper::Chart;
using Group = ChartFilterItemHelper::Group;
using Text = DefinedGameTextType;
using Zarodor::Helpers::EnumHelper;

MusicMaster::Row GetMusic(const Chart& chart) { return chart->Master->Music(); }

/// Returns an item per value of the enumeration except `skipped`. It matches the charts for which `read` returns the
/// value.
template <class T, class F> Group ByValue(F read, std::optional<T> skipped = {}) {
    Group items;
    // The order of the enumeration becomes the order of the items. With an empty `skipped`, the
    // comparison below is true for every value, so nothing is left out.
    for (T value : EnumHelper::GetValues<T>())
        if (value != skipped)
            items.push_back({EnumHelper::GetName(value), [=](const Chart& chart) { return read(*chart) == value; }});
    return items;
}

/// Returns an item for charts without a rank, then one per rank.
template <class T> Group ByRank(Text noRankName, std::optional<T> (ChartModel::*getRank)() const) {
    // The item without a rank takes position 0, so the first rank is at position 1.
    Group items{{ToText(noRankName), [getRank](const Chart& chart) { return !((*chart).*getRank)(); }}};
    // An empty optional never equals a rank, so a chart without one matches only the first item.
    for (T rank : EnumHelper::GetValues<T>())
        items.push_back({ToText(rank) + " Rank", [=](const Chart& chart) { return ((*chart).*getRank)() == rank; }});
    return items;
}

// Looks for an achievement that is still open and rewards diamonds. With a `type` it also has to
// be of that type; an empty one accepts any.
bool HasOpenDiamond(const ChartModel& chart, std::optional<ChartAchieveType> type) {
    return std::ranges::any_of(ChartFilterItemHelper::GetAchievements(chart), [type](const AchieveInfo& info) {
        return info.State == AchieveState::None && (!type || info.Master->Type == type) &&
               info.Master->RewardStock()->Category == StockCategory::Diamond;
    });
}

} // namespace

Group ChartFilterItemHelper::CategoryFilterItem() { return CreateCategoryFilter<Chart>(GetMusic); }

Group ChartFilterItemHelper::UnitFilterItem(const std::vector<Chart>& chartModel) {
    // The songs of the given charts decide which units get an item, and the accessor finds the
    // song again when a chart is checked.
    return CreateUnitFilter<Chart>(chartModel | std::views::transform(GetMusic), GetMusic);
}

Group ChartFilterItemHelper::ClearRankFilterItem() {
    // The rank is read with assistance ignored, so `AssistFullCombo` would have nothing to match
    // and gets no item. Ranks after it in the enumeration therefore have a position one lower than
    // their place there.
    return ByValue<ClearRank>([](const ChartModel& chart) { return chart.ClearInfo->GetRankIgnoreAssist(); },
                              ClearRank::AssistFullCombo);
}

Group ChartFilterItemHelper::ComboRankFilterItem() { return ByRank(Text::NotPlayed, &ChartModel::ComboRank); }

Group ChartFilterItemHelper::ScoreRankFilterItem() { return ByRank(Text::NotCleared, &ChartModel::ScoreRank); }

Group ChartFilterItemHelper::FavoriteFilterItem() {
    Group items;
    // The name is only the deck number, counted from 0. `CheckBoxPanel` replaces it with the name
    // of the player's deck if there is one.
    for (int deck = 0; deck < MusicFavoriteDeck::MaxDeckCount; ++deck)
        items.push_back({std::to_string(deck), [deck](const Chart& chart) {
                             return Player::IsFavorite(deck, chart->Master->MusicPrimaryKey);
                         }});
    return items;
}

// The two predicates are opposites, so a chart matches exactly one of them at a time.
Group ChartFilterItemHelper::OwnedFilterItem() {
    return {{ToText(Text::Unlocked), [](const Chart& chart) { return Player::IsOwnedMusic(*chart->Master->Music()); }},
            {ToText(Text::Locked), [](const Chart& chart) { return !Player::IsOwnedMusic(*chart->Master->Music()); }}};
}

Group ChartFilterItemHelper::RatingFilterItem() {
    return {Item{ToText(Text::MonthlyRatingMusic), [](const Chart& chart) {
                     return chart->Master->Music()->IsCurrentMonthlyRating(DateTimeHelper::Now());
                 }}};
}

Group ChartFilterItemHelper::LevelFilterItem() {
    // Without this row the group is empty and offers no levels.
    const auto row = CommonValueMaster::GetOrDefault(CommonValueType::ChartDifficultyList);
    std::vector<int> levels = row ? row->IntValues : std::vector<int>();
    // Sorts a copy of the master's values, so the items ascend whatever their order there.
    std::ranges::sort(levels);
    Group items;
    // A value of 130 is named 13 and a value of 135 is named 13+, because any remainder gives the
    // plus. The match uses the full value, so the item for 135 does not accept a chart of 130.
    for (int tenths : levels)
        items.push_back({Format("{0}  {1}{2}", ToText(Text::Level), tenths / 10, tenths % 10 ? "+" : ""),
                         [tenths](const Chart& chart) { return chart->Master->NormalizedLevel() == tenths; }});
    return items;
}

Group ChartFilterItemHelper::GetChartDifficultyFilterItem(bool includeVantic) {
    Group items = ByValue<ChartDifficulty>([](const ChartModel& chart) { return chart.Master->Difficulty; },
                                           ChartDifficulty::None);
    // Removes by position, not by value, so the difficulty to leave out has to be the last one in
    // the enumeration.
    if (!includeVantic)
        items.pop_back();
    for (Item& item : items)
        item.Name = ToUpper(item.Name);
    return items;
}

Group ChartFilterItemHelper::GetChartDifficultyFilterItemWithAllDifficulty(bool includeVantic) {
    Group items = GetChartDifficultyFilterItem(includeVantic);
    // Goes to the front, so each difficulty is one position later than in the plain group:
    // position 0 there is position 1 here. A selection made for one group does not fit the other.
    items.insert(items.begin(), Item{ToText(Text::AllDifficulty), [](const Chart&) { return true; }});
    return items;
}

Group ChartFilterItemHelper::ObtainDiamondWithAchievementTypeFilterItem() {
    // Binds one achievement type per item, so a chart can match several of these items at once.
    const auto item = [](Text name, ChartAchieveType type) {
        return Item{ToText(name), [type](const Chart& chart) { return HasOpenDiamond(*chart, type); }};
    };
    return {item(Text::ScoreRank, ChartAchieveType::Score), item(Text::ComboRank, ChartAchieveType::Combo),
            item(Text::ClearCount, ChartAchieveType::ClearCount)};
}

ChartFilterItemHelper::Item ChartFilterItemHelper::ObtainableDiamondItem() {
    return {ToText(Text::ObtainableDiamond), [](const Chart& chart) { return IsObtainableDiamond(*chart); }};
}

// Checks only the start date against a limit that moves with the clock. With a span of 7, a song
// that started six days ago matches and one that started eight days ago does not.
ChartFilterItemHelper::Item ChartFilterItemHelper::LatestFilterItem(int span) {
    return {ToText(Text::NewMusic), [span](const Chart& chart) {
                return chart->Master->Music()->StartDate >= DateTimeHelper::Now().AddDays(-span);
            }};
}

std::vector<AchieveInfo> ChartFilterItemHelper::GetAchievements(const ChartModel& chartModel) {
    // A chart that the player has no record of gives an empty pointer, which is passed on as null.
    const auto record = Zarodor::Extensions::GetOrDefault(Player::Data()->ChartClearInfos, chartModel.Master->Id);
    return chartModel.Master->GetAchieves(record.get(), nullptr);
}

// No type is given, so an open diamond reward of any achievement counts, not only of the three
// types that have their own items.
bool ChartFilterItemHelper::IsObtainableDiamond(const ChartModel& model) { return HasOpenDiamond(model, std::nullopt); }

} // namespace Zav
