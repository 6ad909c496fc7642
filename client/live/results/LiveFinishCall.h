#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"

namespace Zav {

class LiveModel;
struct LiveStartInfo;

/// Tells the service that a live belongs to of its end. Whatever that answers is given in the form of a usual result.
Task<LiveResult> SendFinishAsync(std::shared_ptr<const LiveStartInfo> live, std::shared_ptr<const LiveModel> model,
                                 LiveFinishRequest request);

} // namespace Zav
