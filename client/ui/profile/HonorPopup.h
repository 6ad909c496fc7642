#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

/// The details of an honor.
struct HonorPopup {
    static Task<> ShowAsync(HonorMaster::Row /*honor*/) { NotBuilt("the details of an honor"); }
};

} // namespace Zav
