#include "client/ui/popups/WaitingProcessPopup.h"

COMPONENT(Zav::WaitingProcessPopup)

namespace Zav {

Task<> WaitingProcessPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::WaitingProcessTitle);
    _waitingMessageText->SetText(ToText(DefinedGameTextType::WaitingProcessMessage));
    return ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
