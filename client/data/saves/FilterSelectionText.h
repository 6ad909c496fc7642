#pragma once
#include "client/data/saves/SortFilterSetting.h"

namespace Zav {

/// Parses a selection that was stored as "1,3". Empty for a damaged text.
std::optional<FilterSelection> ParseSelection(std::string_view text);

} // namespace Zav
