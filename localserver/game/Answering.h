#pragma once
#include "shared/protocol/Notices.h"

namespace LocalServer {

/// An event: a player's call has succeeded, and features add their news to its answer. Keep listeners cheap.
struct Answering {
    Shared::ResponseNotices& notices;
};

} // namespace LocalServer
