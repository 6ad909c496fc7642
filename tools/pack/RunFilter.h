#pragma once
#include "tools/pack/Namespace.h"

#include <string>
#include <vector>

namespace Packing {

/// Runs a program, without a shell, on `input` and returns its output. Throws its error output when it fails.
std::string RunFilter(std::vector<std::string> command, std::string_view input);

} // namespace Packing
