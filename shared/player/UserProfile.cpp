#include "shared/player/UserProfile.h"

#include "engine/core/Format.h"

namespace Shared {

std::string UserDisplayLive2D::BackgroundTexturePath() const {
    return Format("adv/ondemand/background/bg_adv_{0:D5}.jpg", BackgroundId);
}

} // namespace Shared
