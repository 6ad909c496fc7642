/*
 * Turns the player's filter selections into strings for storage and back, and lays a screen's
 * overwrites over them. OnBeforeSerialize fills the string field that is stored, and
 * OnAfterDeserialize rebuilds the selections from it.
 */
#include "client/data/saves/SortFilterSetting.h"

#include "client/data/saves/FilterSelectionText.h"

#include <charconv>

namespace Zav {

// "1,3" gives {1, 3} and empty text an empty selection. "1,", "1,,3", "1, 3" or a number too large
// for int gives nullopt, which differs from an empty selection.
std::optional<FilterSelection> ParseSelection(std::string_view text) {
    FilterSelection selection;
    if (text.empty())
        return selection;
    for (const char *next = text.data(), *end = next + text.size();;) {
        int position = 0;
        const auto [rest, error] = std::from_chars(next, end, position);
        if (error != std::errc() || (rest != end && *rest != ','))
            return std::nullopt;
        selection.insert(position);
        if (rest == end)
            return selection;
        next = rest + 1;
    }
}

FilterSelections SortFilterSetting::OuterFilterValues() const {
    FilterSelections values = _filterValues;
    // Surplus overwrites are ignored, and groups beyond them keep the player's selection. An
    // overwrite that holds an empty set still replaces it.
    for (size_t i = 0; i < std::min(values.size(), _overwriteFilterValues.size()); ++i)
        if (_overwriteFilterValues[i])
            values[i] = *_overwriteFilterValues[i];
    return values;
}

void SortFilterSetting::OnBeforeSerialize() const {
    _filterValuesSaveString.clear();
    for (const FilterSelection& selection : _filterValues)
        _filterValuesSaveString.push_back(Join(selection, ","));
}

void SortFilterSetting::OnAfterDeserialize() {
    _filterValues.clear();
    for (const std::string& text : _filterValuesSaveString) {
        auto selection = ParseSelection(text);
        if (!selection) {
            // One unreadable group discards them all, so no partial filter remains.
            _filterValues.clear();
            _isDamaged = true;
            return;
        }
        _filterValues.push_back(std::move(*selection));
    }
}

} // namespace Zav
