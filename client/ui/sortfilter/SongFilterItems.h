#pragma once
#include "client/Namespace.h"
#include "client/ui/sortfilter/SortFilterItems.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/UnitMaster.h"

#include <set>

// The filter groups that all lists of songs have. `getMusic` returns the song of an entry.
namespace Zav {

template <class T, class F> FilterGroup<T> CreateCategoryFilter(F getMusic) {
    FilterGroup<T> items;
    for (const MusicCategory category : Zarodor::Helpers::EnumHelper::GetValues<MusicCategory>())
        if (category != MusicCategory::None)
            items.push_back({Zarodor::Helpers::EnumHelper::GetName(category),
                             [=](const T& entry) { return getMusic(entry)->Category == category; }});
    return items;
}

/// One item for each unit that performs one of the songs.
template <class T, class F, class Songs> FilterGroup<T> CreateUnitFilter(const Songs& songs, F getMusic) {
    std::set<int> unitIds;
    for (const auto& music : songs)
        unitIds.insert(music->UnitId);
    FilterGroup<T> items;
    for (const auto& unit : UnitMaster::GetList())
        if (unitIds.contains(unit->Id))
            items.push_back({unit->Name, [=, id = unit->Id](const T& entry) { return getMusic(entry)->UnitId == id; }});
    return items;
}

} // namespace Zav
