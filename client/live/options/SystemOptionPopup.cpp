/*
 * Titles the options popup, then opens it on the tab the caller picks.
 */
#include "client/live/options/SystemOptionPopup.h"

COMPONENT(Zav::SystemOptionPopup)

namespace Zav {

Task<> SystemOptionPopup::ShowAsync(Tabs firstSightTab) {
    SetTitle(DefinedGameTextType::SystemOption);
    return MultiTabOptionPopup::ShowAsync(int(firstSightTab));
}

} // namespace Zav
