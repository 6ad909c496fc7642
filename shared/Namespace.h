#pragma once

namespace engine {}

/// The contract shared by client and server.
namespace Shared {
using namespace engine;
}
