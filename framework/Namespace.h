#pragma once

namespace engine {}

/// The application framework. It uses the engine's names unqualified.
namespace Zarodor {
using namespace engine;
}
