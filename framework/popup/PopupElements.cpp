/*
 * Records the setup of a popup's bottom button as a step at construction, which `BuildAsync` runs
 * once the button exists, and sets the pictures of a frame.
 */
#include "framework/popup/PopupElements.h"

COMPONENT(Zarodor::Popup::AroundElement)
COMPONENT(Zarodor::Popup::ButtonElement)
COMPONENT(Zarodor::Popup::ButtonLayout)
COMPONENT(Zarodor::Popup::FrameElement)
COMPONENT(Zarodor::Popup::HorizontalLayout)
COMPONENT(Zarodor::Popup::ImageElement)
COMPONENT(Zarodor::Popup::ScrollElement)
COMPONENT(Zarodor::Popup::ScrollLayout)
COMPONENT(Zarodor::Popup::SpaceElement)
COMPONENT(Zarodor::Popup::TextElement)
COMPONENT(Zarodor::Popup::ToggleItem)
COMPONENT(Zarodor::Popup::VerticalLayout)

namespace Zarodor::Popup {

ButtonElement::Builder::Builder(std::optional<std::string> text, std::function<void(PopupContentBase&)> onClick,
                                bool isHide) {
    _onLoad.push_back([this, text, onClick, isHide] {
        if (text)
            _element->SetText(*text);
        // The handler copies `popup`, `onClick` and `isHide` instead of `this`, so later clicks do
        // not need the builder.
        _element->Button().OnClick().Subscribe([popup = _popup, onClick, isHide] {
            if (onClick)
                onClick(*popup);
            // `onClick` may have destroyed the popup, so the pointer is tested after the call.
            if (isHide && popup)
                popup->HideAsync().Forget();
        });
    });
}

Task<> ButtonElement::Builder::BuildAsync(Ptr<PopupContentBase> popup) {
    // Set before `Configure`, whose click step copies it.
    _popup = popup;
    _element = co_await popup->AddBottomButtonAsync();
    Configure();
}

void FrameElement::SetPopupImage(std::shared_ptr<Sprite> header, std::shared_ptr<Sprite> background) {
    _headerImage->SetSprite(std::move(header));
    _backgroundImage->SetSprite(std::move(background));
}

} // namespace Zarodor::Popup
