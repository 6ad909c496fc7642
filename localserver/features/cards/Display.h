#pragma once
#include "localserver/Namespace.h"
#include "shared/player/UserResponse.h"

namespace LocalServer {

/// Gives the figure on the profile the present costume of the profile's card, or else of the main deck's first member.
void DressFigure(UserResponse& user);

} // namespace LocalServer
