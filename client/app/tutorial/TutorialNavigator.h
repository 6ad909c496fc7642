#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Points at the button that the tutorial wants pressed.
struct TutorialNavigator {
    static void Show(Button& /*button*/, const std::string& /*message*/, float /*margin*/, bool /*showCover*/,
                     const std::string& /*arrowMessage*/) {
        NotBuilt("the pointer of the tutorial");
    }
    static void ShowForPopup(Button& /*button*/, float /*margin*/, bool /*showCover*/) {
        NotBuilt("the pointer of the tutorial");
    }
};

} // namespace Zav
