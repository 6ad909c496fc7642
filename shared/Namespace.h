#pragma once

namespace engine {}

/// What client and server agree on.
namespace Shared {
using namespace engine;
}
