/*
 * Builds the sub tabs of the song list, each holding folders that either test charts with a filter
 * or carry a ready list of charts. The builders without a fixed list take groups of filter items
 * and pass them to FolderPerFilter, directly or through OneFolder or Cross; Favorites fills its
 * tab itself because its folder names can change. FixedList is for songs already known by id or
 * taken from an event. The results are shared pointers to models that own copies of their filters,
 * so they do not depend on the local groups they were built from.
 */
#include "client/scenes/musicselect/MusicSubTabs.h"

#include "client/data/GameText.h"
#include "client/data/OneLine.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/musicselect/MusicSelectModel.h"
#include "client/ui/sortfilter/ChartFilterItemHelper.h"
#include "shared/masters/MusicListMasters.h"

namespace Zav::MusicSubTabs {
namespace {

using Items = ChartFilterItemHelper;
using Text = DefinedGameTextType;

constexpr int NewMusicDays = 10;
constexpr int UnlistedUnitId = 50;

// Starting points that FolderPerFilter copies, so these constants stay unchanged. They differ in
// BindSameMusic alone.
const MusicFolderModel PerChart, PerSong{.BindSameMusic = true};

/// Returns a sub tab with a copy of the folder `kind` for each filter.
SubTabPtr FolderPerFilter(const GameText& name, const Items::Group& filters, const MusicFolderModel& kind) {
    MusicSelectSubTabModel tab{.Name = name};
    for (const Items::Item& filter : filters) {
        MusicFolderModel folder = kind;
        folder.Name = ToOneLine(filter.Name);
        folder.FilterItem = filter;
        tab.Folders.push_back(std::make_shared<MusicFolderModel>(std::move(folder)));
    }
    return std::make_shared<MusicSelectSubTabModel>(std::move(tab));
}

// The tab and its single folder both take their name from the filter.
SubTabPtr OneFolder(const Items::Item& filter) { return FolderPerFilter(filter.Name, {filter}, PerSong); }

// `keepsOrder` turns sorting off for the folder, so the charts stay in the order given. A null
// `event` means that the tab belongs to no event.
SubTabPtr FixedList(const GameText& name, ChartList charts, bool keepsOrder = false,
                    EventMusicFolderMaster::Row event = nullptr) {
    MusicFolderModel folder{
        .Name = name, .Charts = std::move(charts), .BindSameMusic = true, .DisableSort = keepsOrder};
    return std::make_shared<MusicSelectSubTabModel>(
        MusicSelectSubTabModel{name, {std::make_shared<MusicFolderModel>(std::move(folder))}, std::move(event)});
}

/// Returns a sub tab for each of `tabs`, with a folder for each of `folders`. A folder contains the charts that match
/// both filters.
std::vector<SubTabPtr> Cross(const Items::Group& tabs, const Items::Group& folders, bool bindsSongs) {
    std::vector<SubTabPtr> subTabs;
    for (const Items::Item& tab : tabs) {
        Items::Group filters = folders;
        // Both predicates are captured by value before the assignment replaces `filter.IsMatch`.
        // The new predicate therefore calls the old one, not itself. `filters` is copied anew for
        // each tab, so the conditions of one tab do not pile up in the next: 3 tabs and 5 folders
        // give 15 folders with two conditions each.
        for (Items::Item& filter : filters)
            filter.IsMatch = [inTab = tab.IsMatch, inFolder = filter.IsMatch](const ChartPtr& chart) {
                return inFolder(chart) && inTab(chart);
            };
        subTabs.push_back(FolderPerFilter(tab.Name, filters, {.BindSameMusic = bindsSongs, .HasLamp = true}));
    }
    return subTabs;
}

} // namespace

std::vector<SubTabPtr> Recommended(const LiveRecommendInfo& info) {
    std::vector<SubTabPtr> tabs = {
        OneFolder(Items::LatestFilterItem(NewMusicDays)),
        FolderPerFilter(Text::DiamondEarn, Items::ObtainDiamondWithAchievementTypeFilterItem(), PerChart),
        FixedList(Text::PopularSongs, CreateChartsOfSongs(info.PopularMusicIds)),
        FixedList(Text::PlayHistory, CreateChartsOfSongs(info.LiveHistoryMusicIds), true)};
    // The terms are checked when the tabs are built, so an event that starts later appears once
    // they are built again.
    auto events = EventMusicFolderMaster::Where([](auto& row) { return IsValidTerm(*row); }).ToList();
    // Higher SortingOrder comes first. Events with equal values keep the order in which the master
    // lists them.
    std::ranges::stable_sort(events, std::greater(), &EventMusicFolderMaster::SortingOrder);
    for (const auto& event : events) {
        ChartList charts;
        for (auto& chart : event->GetCharts())
            charts.push_back(ChartModel::Create(std::move(chart)));
        tabs.push_back(FixedList(event->Name, std::move(charts), false, event));
    }
    return tabs;
}

std::vector<SubTabPtr> ByCategory() {
    // The first tab accepts every chart; the category tabs follow it in the order of their filter
    // items.
    std::vector tabs = {OneFolder({ToText(Text::AllMusic), [](const ChartPtr&) { return true; }})};
    std::ranges::transform(Items::CategoryFilterItem(), std::back_inserter(tabs), OneFolder);
    return tabs;
}

std::vector<SubTabPtr> ByUnit(const ChartList& allCharts) {
    // Works on a copy, because the caller's list must keep the charts erased here. The reduced
    // list only decides which unit filters are made.
    ChartList listed = allCharts;
    std::erase_if(listed, [](const ChartPtr& chart) { return chart->Master->Music()->UnitId == UnlistedUnitId; });
    const Items::Group categories = Items::CategoryFilterItem();
    // Relies on the position of the first two categories. With fewer than two, `at` throws.
    const Items::Item &original = categories.at(0), &cover = categories.at(1);
    // Captures copies of the two items, since `categories` is gone when the folders are filtered
    // later.
    const Items::Item either{ToText(Text::AllMusic), [original, cover](const ChartPtr& chart) {
                                 return original.IsMatch(chart) || cover.IsMatch(chart);
                             }};
    return Cross({either, original, cover}, Items::UnitFilterItem(listed), true);
}

std::vector<SubTabPtr> ByLevel() {
    return Cross(Items::GetChartDifficultyFilterItemWithAllDifficulty(true), Items::LevelFilterItem(), false);
}

SubTabPtr ByComboRank() {
    constexpr int FullComboKinds = 3;
    const Items::Group clears = Items::ClearRankFilterItem(), combos = Items::ComboRankFilterItem();
    // Takes the last three clear ranks, last one first: from A, B, C, D, E it takes E, D, C. The
    // group needs at least three items.
    Items::Group filters(clears.rbegin(), clears.rbegin() + FullComboKinds);
    filters.insert(filters.end(), combos.rbegin() + 1, combos.rend()); // the full combos replace the rank SS
    return FolderPerFilter(Text::ComboRank, filters, PerChart);
}

SubTabPtr ByScoreRank() {
    // Reversed, so that the last rank of the filter group becomes the first folder.
    const Items::Group ranks = Items::ScoreRankFilterItem();
    return FolderPerFilter(Text::ScoreRank, Items::Group(ranks.rbegin(), ranks.rend()), PerChart);
}

SubTabPtr Favorites() {
    MusicSelectSubTabModel tab{.Name = ToText(Text::Favorite)};
    for (int deckId = 0; const Items::Item& filter : Items::FavoriteFilterItem()) {
        // The name is looked up on each call, so a renamed deck shows its new name without
        // rebuilding the tab. A deck that the player data lacks gets a numbered name counted from
        // 1: deck 0 ends in "1". `deckId` is captured by value because the loop goes on to change
        // it.
        const auto getName = [deckId] {
            const auto& decks = Player::Data()->MusicFavoriteDecks;
            const auto deck = decks.find(deckId);
            return deck != decks.end() ? deck->second.Name : Format("{0} {1}", ToText(Text::Favorite), deckId + 1);
        };
        // `Name` stays the same whatever the player calls the deck; `GetName` supplies the
        // changeable name.
        tab.Folders.push_back(std::make_shared<MusicFolderModel>(MusicFolderModel{
            .Name = Format("Favorite_{0}", deckId), .GetName = getName, .FilterItem = filter, .BindSameMusic = true}));
        ++deckId;
    }
    return std::make_shared<MusicSelectSubTabModel>(std::move(tab));
}

} // namespace Zav::MusicSubTabs
