#pragma once
#include "client/Namespace.h"
#include "engine/core/Text.h"

namespace Zav {

/// Some names are broken into lines for a narrow place. This brings them into one.
inline std::string ToOneLine(std::string_view name) { return Replace(Replace(name, " \n", " "), "\n", " "); }

} // namespace Zav
