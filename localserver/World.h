#pragma once
#include "localserver/Clock.h"
#include "localserver/Economy.h"
#include "localserver/PlayerStore.h"

namespace LocalServer {

/// What the answers to all calls share.
struct World {
    PlayerStore players;
    Clock clock;
    Economy economy;
    uint32_t resourceRevision = 0; ///< of the content
    std::string url;               ///< where this server answers calls
    std::string filesUrl;          ///< where it hands out the content
};

} // namespace LocalServer
