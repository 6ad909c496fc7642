#include "client/live/options/InGameOptionPopup.h"

COMPONENT(Zav::InGameOptionPopup)

namespace Zav {

Task<> InGameOptionPopup::ShowAsync() {
    _popup->gameObject().Destroy();
    NotBuilt("the options of a paused live");
}

} // namespace Zav
