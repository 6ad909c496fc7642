#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"

namespace Zav {

class LiveModel;
struct LiveStartInfo;

/// Sends the finish call for the live's mode, and converts its response to a normal result.
Task<LiveResult> SendFinishAsync(std::shared_ptr<const LiveStartInfo> live, std::shared_ptr<const LiveModel> model,
                                 LiveFinishRequest request);

} // namespace Zav
