/*
 * Joins a popup's content to its frame. The creator loads both templates and puts the content in
 * the frame, which then passes its hide event on through the content. The result is still hidden
 * until the caller shows it.
 */
#include "client/ui/popups/FullScreenPopupContentBase.h"

#include "client/app/popups/PopupWaits.h"
#include "engine/scene/Template.h"
#include "framework/input/InputBlockController.h"

COMPONENT(Zav::FullScreenPopupContentBase)

namespace Zav {

void FullScreenPopupContentBase::Initialize(FullScreenPopup& popup) {
    _popup = popup;
    // Tied to the content, because the handler uses its `_onHide`.
    popup.OnHide().Subscribe([this] { _onHide.Publish(); }).AddTo(*this);
}

Task<> FullScreenPopupContentBase::WaitHideAsync() {
    const CancellationToken token = PopupWaits::Token();
    // When this wait ends the content no longer exists, so the code after it uses only the local
    // token, taken beforehand.
    co_await Until([self = Ptr<Component>(this)] { return !self; });
    token.ThrowIfCanceled();
}

Task<Ptr<FullScreenPopupContentBase>>
FullScreenPopupCreator::CreateAsync(std::string name, std::reference_wrapper<const ComponentClass> type,
                                    bool ignoreSafe) {
    const auto block = Zarodor::Input::InputBlockController::BlockForPopup();
    const auto frameTemplate = co_await Template::LoadAsync<FullScreenPopup>("Popup/FullScreenPopup");
    const auto contentTemplate = co_await Template::LoadAsync("Popup/Content/" + name, type.get());
    // Both templates are checked before either is instantiated, so a missing one leaves no empty
    // frame in the scene.
    if (!frameTemplate || !contentTemplate)
        throw Error("there is no full-screen popup " + name);
    auto& frame = frameTemplate->Instantiate<FullScreenPopup>();
    auto& content = contentTemplate->Instantiate<FullScreenPopupContentBase>();
    frame.SetContent(content, ignoreSafe);
    co_return content;
}

} // namespace Zav
