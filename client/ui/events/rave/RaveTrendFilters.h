#pragma once
#include "client/Namespace.h"
#include "client/ui/sortfilter/SortFilterItems.h"
#include "shared/DefinedGameTextType.h"
#include "shared/events/EventRave.h"
#include "shared/masters/EventRaveMasters.h"

#include <set>

namespace Zav {

/// The songs of a trend group: those of a trend that the player has found, and the hint song.
inline std::set<int> FindTrendSongs(int groupId, const OrderedMap<int, std::vector<int>>& known,
                                    const std::vector<EventRaveMusicTrend>& hints) {
    std::set<int> songs;
    if (const auto found = known.find(groupId); found != known.end())
        songs.insert(found->second.begin(), found->second.end());
    for (const auto& hint : hints)
        if (hint.TrendGroupId == groupId)
            songs.insert(hint.HintMusicId);
    return songs;
}

/// The first filter groups of the song lists of a rave: all songs in trend, then the trend groups of the next shift,
/// and those of the current one. `getMusicId` returns the song of an entry.
template <class T, class F>
std::vector<FilterGroup<T>> CreateTrendFilters(const EventRaveMusicInfo& info, const EventRaveShiftClub& shift,
                                               F getMusicId) {
    const auto item = [&](std::string name, std::set<int> songs) {
        return FilterItem<T>{std::move(name), [getMusicId, songs = std::move(songs)](const T& entry) {
                                 return songs.contains(getMusicId(entry));
                             }};
    };
    std::vector<FilterGroup<T>> groups(3);
    groups[0].push_back(item(ToText(DefinedGameTextType::FilterTrendMusicOnly),
                             {info.TrendMusicIds.begin(), info.TrendMusicIds.end()}));
    for (const auto& group : EventRaveMusicTrendGroupMaster::GetList()) {
        groups[1].push_back(item(group->Name, FindTrendSongs(group->Id, info.NextMusicTrends, shift.NextMusicTrends)));
        groups[2].push_back(
            item(group->Name, FindTrendSongs(group->Id, info.KnownMusicTrends, shift.CurrentMusicTrends)));
    }
    return groups;
}

} // namespace Zav
