#pragma once
#include "client/data/music/ChartModel.h"
#include "client/ui/sortfilter/SortFilterItems.h"

namespace Shared {
struct EventMusicFolderMaster;
}

namespace Zav {

using ChartPtr = std::shared_ptr<ChartModel>;
using ChartList = std::vector<ChartPtr>;

/// A folder of the song list in the tab layout: either a fixed list of charts or a filter.
struct MusicFolderModel {
    std::string Name;                     ///< the stored key, and the label unless there is a `GetName`
    std::function<std::string()> GetName; ///< for a label that can change
    /// Only the ids are used. The models come from the song list, which replaces them after an unlock.
    std::optional<ChartList> Charts;
    std::optional<Zav::FilterItem<ChartPtr>> FilterItem;
    bool BindSameMusic = false; ///< one chart per song, at the current difficulty
    bool HasLamp = false;       ///< its cell shows the weakest result of its charts
    bool DisableSort = false;   ///< keeps the order of `Charts`

    std::string Label() const { return GetName ? GetName() : Name; }
    /// Returns the folder's charts from `allCharts`, in their order unless `DisableSort` is set.
    ChartList Pick(const ChartList& allCharts) const;
};
using FolderPtr = std::shared_ptr<const MusicFolderModel>;

struct MusicSelectSubTabModel {
    std::string Name; ///< the label and the stored key
    std::vector<FolderPtr> Folders;
    RowOf<EventMusicFolderMaster> EventFolderMaster; ///< its logo replaces the label

    /// Null when there is none.
    FolderPtr FindFolder(const std::string& name) const;
};
using SubTabPtr = std::shared_ptr<const MusicSelectSubTabModel>;

} // namespace Zav
