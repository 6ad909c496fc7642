#include "client/live/options/OptionPopup.h"

COMPONENT(Zav::OptionPopup)

namespace Zav {

Task<> OptionPopup::ShowAsync(LiveOptionTab /*tab*/) {
    _popup->gameObject().Destroy();
    NotBuilt("the options of lives");
}

} // namespace Zav
