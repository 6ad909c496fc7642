#pragma once
#include "shared/Namespace.h"

/// Builds the files that players download from the sources in content/.
namespace Packing {
using namespace engine;
} // namespace Packing
