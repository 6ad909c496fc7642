#pragma once

namespace engine {}

/// The application framework. It speaks the engine's language without repeating its name.
namespace Zarodor {
using namespace engine;
}
