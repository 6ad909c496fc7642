/*
 * Builds popups from two templates, a common frame and a named content, and runs their showing and
 * hiding. CreateAsync joins the two without playing the show motion; ShowAsync and HideAsync play
 * the frame's animation under an input block and tell the PopupObserver, before the motion when
 * showing and after it when hiding.
 */
#include "framework/popup/Popup.h"

#include "framework/popup/PopupContentBase.h"
#include "framework/popup/PopupElements.h"

COMPONENT(Zarodor::Popup::Popup)

namespace Zarodor::Popup {

Task<> Popup::OnClickOutSideAsync(CancellationToken token) {
    co_await _outSideButton->OnClick().First(std::move(token));
}

void Popup::SetContent(PopupContentBase& content) {
    content.transform().SetParent(_contentContainer.Get(), Keep::Local);
    content.Initialize(*this);
}

PopupObserver& PopupObserver::Instance() {
    static PopupObserver instance;
    return instance;
}

Task<> PopupContentBase::ShowAsync() {
    auto block = Input::InputBlockController::BlockForPopup();
    // Observers may move the frame to another parent before it is animated.
    PopupObserver::Instance().ShowPopupObserver().Publish(_popup);
    co_await _popup->PopupAnimation().PlayPopupMotionAsync(true);
}

Task<> PopupContentBase::HideAsync() {
    // A second call during the motion returns at once, without waiting for the first. A failed
    // motion clears the flag, so that hiding can be tried again.
    if (std::exchange(_isHiding, true))
        co_return;
    auto onHide = OnHide;
    {
        auto block = Input::InputBlockController::BlockForPopup();
        try {
            co_await _popup->PopupAnimation().PlayPopupMotionAsync(false);
        } catch (...) {
            _isHiding = false;
            throw;
        }
        if (!_popup) // it was destroyed in the meantime
            co_return;
        PopupObserver::Instance().HidePopupObserver().Publish(_popup);
        onHide = OnHide;
        _popup->gameObject().Destroy();
    }
    // Uses the local copy, since the content sits under the frame just destroyed, and runs after
    // the scope of the input block has ended.
    if (onHide)
        onHide();
}

Task<Ptr<ButtonElement>> PopupContentBase::AddBottomButtonAsync() {
    return CreateComponentToBottomAreaAsync<ButtonElement>();
}

Task<Ptr<PopupContentBase>> PopupCreator::CreateAsync(std::string name,
                                                      std::reference_wrapper<const ComponentClass> type) {
    auto block = Input::InputBlockController::BlockForPopup();
    auto frame = co_await Template::LoadAsync<Popup>("Popup/Popup");
    auto content = co_await Template::LoadAsync("Popup/Content/" + name, type.get());
    // Checked before either is instantiated, so a missing template leaves no half-built popup
    // behind.
    if (!frame || !content)
        co_return nullptr;
    auto& popup = frame->Instantiate<Popup>();
    auto& result = content->Instantiate<PopupContentBase>();
    popup.SetContent(result);
    co_return result;
}

} // namespace Zarodor::Popup
