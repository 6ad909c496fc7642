#pragma once
#include "client/data/saves/SortFilterSetting.h"

namespace Zav {

/// Reads a selection that was stored as "1,3". None for a damaged text.
std::optional<FilterSelection> ParseSelection(std::string_view text);

} // namespace Zav
