#include "client/app/popups/SimplePopup.h"

COMPONENT(Zav::SimplePopup)

namespace Zav {

Task<> SimplePopup::AddTextAsync(GameText text) {
    auto element = co_await AddComponentAsync<Zarodor::Popup::TextElement>();
    element->Text().SetText(text);
}

} // namespace Zav
