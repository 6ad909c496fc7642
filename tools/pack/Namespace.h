#pragma once
#include "shared/Namespace.h"

/// Makes the files that players download from what people edit in content/.
namespace Packing {
using namespace engine;
} // namespace Packing
