#pragma once
#include "shared/Namespace.h"

/// A game server for this machine.
namespace LocalServer {
using namespace engine;
using namespace Shared;
} // namespace LocalServer
