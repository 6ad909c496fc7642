/*
 * Opens a popup with an honor's plate and description; the row must not be null, which HonorIcon
 * checks before calling.
 */
#include "client/ui/profile/HonorPopup.h"

#include "client/ui/profile/HonorIcon.h"

COMPONENT(Zav::HonorPopup)

namespace Zav {

Task<> HonorPopup::ShowAsync(HonorMaster::Row honor) {
    const auto popup = co_await PopupCreator::CreateAsync<HonorPopup>();
    popup->SetTitle(DefinedGameTextType::HonorDetail);
    popup->_icon->Setup(honor);
    popup->_text->SetText(honor->Description);
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

} // namespace Zav
