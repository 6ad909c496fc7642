#pragma once
#include "shared/live/Rooms.h"

namespace LocalServer {

/// The player is about to enter a room. Features fill in how the others see them.
struct RoomEntered {
    Shared::RoomUser& user;
};

} // namespace LocalServer
