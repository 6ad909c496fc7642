#pragma once
#include "client/Namespace.h"

namespace Zarodor::ADV {}
namespace Zarodor::Addons::Live2D {}

// This folder extends the story engine, and uses its names without qualification.
namespace Zav {
using namespace Zarodor::ADV;
using namespace Zarodor::Addons::Live2D;
} // namespace Zav
