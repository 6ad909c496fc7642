#pragma once
#include "client/Namespace.h"

namespace Zarodor::ADV {}
namespace Zarodor::Addons::Live2D {}

// The files of this folder extend the story engine, and use its names unqualified.
namespace Zav {
using namespace Zarodor::ADV;
using namespace Zarodor::Addons::Live2D;
} // namespace Zav
