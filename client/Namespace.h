#pragma once

namespace engine {}
namespace Shared {}

/// The game.
namespace Zav {
using namespace engine;
using namespace Shared;
} // namespace Zav
