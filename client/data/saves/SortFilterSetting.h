#pragma once
#include "client/Namespace.h"
#include "engine/core/Fields.h"
#include "shared/player/Enums.h"

namespace Zav {

/// The positions of the selected items within one filter group.
using FilterSelection = std::set<int>;
/// One selection per filter group.
using FilterSelections = std::vector<FilterSelection>;
/// Per filter group, a selection that a screen imposes in place of the player's. Empty for groups without one.
using FilterOverwrites = std::vector<std::optional<FilterSelection>>;

struct SortDirectionExtensions {
    static SortDirection Toggle(SortDirection direction) {
        return direction == SortDirection::Ascending ? SortDirection::Descending : SortDirection::Ascending;
    }
};

/// How one list is sorted and filtered. An immutable value.
class SortFilterSetting {
  public:
    SortFilterSetting() = default;
    SortFilterSetting(int sortType, Shared::SortDirection sortDirection, FilterSelections filterValues,
                      FilterOverwrites overwriteFilterValues = {})
        : _sortType(sortType), _sortDirection(sortDirection), _filterValues(std::move(filterValues)),
          _overwriteFilterValues(std::move(overwriteFilterValues)) {}

    /// The index of the chosen sort item.
    int SortType() const { return _sortType; }
    Shared::SortDirection SortDirection() const { return _sortDirection; }
    const FilterSelections& FilterValues() const { return _filterValues; }
    /// The overwrites are not stored.
    const FilterOverwrites& OverwriteFilterValues() const { return _overwriteFilterValues; }
    /// The effective selections: the player's, with the overwrites applied.
    FilterSelections OuterFilterValues() const;
    SortFilterSetting GetOverwrittenFilter(FilterOverwrites overwriteFilterValues) const {
        return {_sortType, _sortDirection, _filterValues, std::move(overwriteFilterValues)};
    }
    /// True when the stored selections could not be parsed. Models then use their default setting.
    bool IsDamaged() const { return _isDamaged; }

    void OnBeforeSerialize() const;
    void OnAfterDeserialize();

    FIELDS(_sortType, _sortDirection, _filterValuesSaveString)

  private:
    int _sortType = 0;
    Shared::SortDirection _sortDirection = Shared::SortDirection::Ascending;
    FilterSelections _filterValues;
    FilterOverwrites _overwriteFilterValues;
    mutable std::vector<std::string> _filterValuesSaveString; ///< "1,3" for {1, 3}
    bool _isDamaged = false;
};

} // namespace Zav
