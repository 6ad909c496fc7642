#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "shared/protocol/Notices.h"

namespace Zav {

/// Publishes the notices of every response that has some, before its caller resumes.
inline const Subject<ResponseNotices>& OnResponseNotices() {
    static const Subject<ResponseNotices> notices;
    return notices;
}

} // namespace Zav
