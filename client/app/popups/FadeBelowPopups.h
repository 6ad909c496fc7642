#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// For a picture below the popups that fades out now. The backdrops of popups that open until it is destroyed follow
/// the fade, and don't keep the picture.
void FollowFadeBelowPopups(Ptr<Component> picture);

} // namespace Zav
