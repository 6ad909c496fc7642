#include "client/scenes/title/MaintenancePopup.h"

COMPONENT(Zav::MaintenancePopup)

namespace Zav {

Task<> MaintenancePopup::ShowAsync(std::string detail) {
    SetTitle(DefinedGameTextType::NoticeMaintenance);
    _detail->SetText(std::move(detail));
    co_await AddCloseButtonAsync(DefinedGameTextType::ReturnToTitle);
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
