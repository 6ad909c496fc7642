#pragma once
#include "localserver/Namespace.h"

namespace Shared {
struct AutoLoopLiveResult;
}

namespace LocalServer {

/// A series of repeated lives is over, or was broken off. Listeners add what they have counted during all of it, and
/// begin anew.
struct LiveSeriesEnded {
    AutoLoopLiveResult& result;
};

} // namespace LocalServer
